/*
 * Shows the state of the tournament on the left side of the machine. The objects are built once;
 * after that, news from the subsystem decides which of them are active and fills in their texts,
 * while the frame update writes the clock and folds the panel when the machine takes its room. The
 * pool and place shown last are remembered, so that a change rolls or slides while a first showing
 * appears at once. Folding swaps the panel for a small tab, which unfolds it again.
 */
#include "game/tournament/TournamentPanel.h"

#include "core/presentation/RollingMeter.h"
#include "core/ui/Skin.h"
#include "core/utility/StringUtil.h"
#include "core/utility/TimeUtil.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pictures.h"
#include "game/machine/MachineSides.h"
#include "game/ui/DefaultAvatarsSet.h"

namespace pyxa {
namespace {

constexpr Vec2 size{194, 524}, tabSize{104, 36};
constexpr float rowHeight = 54, ownHeight = 88, gap = 8, firstRow = 6;  // the rows' upper edge
constexpr float moving = 1, rolling = 2, folding = 0.25F;               // seconds
constexpr Vec3 here{0, 2, 0}, away{-220, 2, 0};
constexpr const char* MEDALS[] = {"#f0a010", "#9aa8c4", "#b8682c"};

std::string places(std::int32_t players) {
    return StringUtil::getCount(players, "PLAYERS");
}

// Three lines with their numbers in gold, silver and bronze.
std::vector<Ref<Label>> addBest(SceneObject& parent) {
    std::vector<Ref<Label>> texts;
    for (int i = 0; i < 3; i++) {
        // The lines stand 35 apart, with their centres at 125, 90 and 55.
        SceneObject& line =
            Skin::addImage(parent, "box", {0, 125 - 35 * static_cast<float>(i)}, {size.x - 24, 31}).object();
        Skin::addImage(line, "world/medal", {-68, 0}, {27, 28}, {{"main", MEDALS[i]}});
        Skin::addText(line, std::to_string(i + 1), {-68, 0}, {20, 20}, Skin::plain(14));
        // This label's parent is the line, and showFinished() relies on that to hide a line
        // without a prize.
        texts.emplace_back(
            Skin::addText(line, "", {16, 0}, {124, 24}, Skin::plain(17.5F, 0xffffff, TextStyle::Align::Right)));
    }
    return texts;
}

}  // namespace

void TournamentPanel::construct() {
    build();
    // build() comes first because onChanged() touches its objects. The call after this one shows
    // what the subsystem already knows, without waiting for its next news.
    _tournament->OnChanged.add<&TournamentPanel::onChanged>(*this);
    onChanged();
}

void TournamentPanel::build() {
    SceneObject& side = _sides->left();
    _panel = Skin::addImage(side, "tournament/panel", here.xy(), size).object();
    _panel->name = "Tournament";
    // Has the panel's place and size but stays where it is when the panel slides away, so that
    // onUpdate() can ask whether the room is free while the panel is folded.
    _room = Skin::addObject(side, "Room", here.xy(), size);
    _title = Skin::addText(*_panel, "TOURNAMENT", {0, 240}, {170, 24}, Skin::plain(19.5F));
    _time = Skin::addText(*_panel, "", {0, 219}, {170, 22}, Skin::golden(17));
    _counting = _time->object().add<ClipPlayer>("count: heartbeat 1.2 loop");
    _players = Skin::addText(*_panel, "", {0, -224}, {160, 20}, Skin::plain(14, 0xc8b0f4));
    _arrow = Skin::addIconButton(*_panel, "back", {0, -256}, 36, Skin::VIOLET).object();
    _arrow->name = "FoldTournament";
    _arrow->getOrAdd<Button>().clicked.add<&TournamentPanel::onFold>(*this);

    _running = Skin::addObject(*_panel, "Running", {}, size);
    Skin::addText(*_running, "PRIZES", {0, 187}, {160, 18}, Skin::plain(12.5F, 0xd8c0ff));
    _pool = Skin::addText(*_running, "", {0, 164}, {154, 36}, Skin::golden(27));
    _best = addBest(*_running);
    Skin::addText(*_running, "•  •  •", {0, 24}, {80, 20}, Skin::plain(14, 0xa88ae0));
    // showPlaces() hands these two out in the order of the data and puts the player's row between
    // them, so their positions are not set here.
    _neighbours = {buildRow(*_running, false), buildRow(*_running, false)};
    _own = buildRow(*_running, true);

    _over = Skin::addObject(*_panel, "Over", {}, size);
    Skin::addText(*_over, "PRIZES", {0, 174}, {160, 22}, Skin::plain(16, 0xd8c0ff));
    _prizes = addBest(*_over);
    _resultHint = Skin::addText(*_over, "", {0, 22}, {170, 20}, Skin::plain(13.5F, 0xd8c0ff));
    Skin::addImage(*_over, "symbol", {0, -62}, {124, 124}, {{"role", "trophy"}});
    _result = Skin::addText(*_over, "", {0, -164}, {150, 60}, Skin::golden(44));
    _resultComes = _result->object().add<ClipPlayer>("come: pop in");

    _tab = Skin::addImage(side, "world/pill", {-46, 258}, tabSize, {{"main", "#c81868"}}).object();
    _tab->name = "UnfoldTournament";
    Skin::addImage(*_tab, "symbol", {-32, 0}, {30, 30}, {{"role", "trophy"}});
    _tabText = Skin::addText(*_tab, "", {16, 1}, {60, 28}, Skin::plain(20));
    _tab->add<Button>().clicked.add<&TournamentPanel::onFold>(*this);
    _tab->setActive(false);
}

TournamentPanel::Row TournamentPanel::buildRow(SceneObject& parent, bool isOwn) {
    Row row;
    const Vec2 area = isOwn ? Vec2{size.x + 14, ownHeight} : Vec2{size.x - 24, rowHeight};
    row.object = isOwn ? Skin::addImage(parent, "world/prize", {}, area, {{"main", "#d81868"}}).object()
                       : Skin::addImage(parent, "box", {}, area).object();
    // Puts the picture 13 from the left edge in the player's row and 9 in the others: 208 / 2 - 29
    // - 13 = 62 and 170 / 2 - 20 - 9 = 56 to the left of the middle.
    const float avatar = isOwn ? 58 : 40, x = area.x / 2 - avatar / 2 - (isOwn ? 13 : 9);
    row.avatar = Skin::addObject(*row.object, "Avatar", {-x, isOwn ? 1.0F : 0}, {avatar, avatar});
    row.avatar->add<Image>().takesPointer = false;
    TextStyle place = isOwn ? Skin::golden(30) : Skin::plain(14.5F, 0xc8b0f4), score = Skin::plain(isOwn ? 21 : 17);
    place.align = score.align = TextStyle::Align::Left;
    const float text = isOwn ? 36 : 28;
    row.place = Skin::addText(*row.object, "", {text, isOwn ? 16.0F : 11}, {110, isOwn ? 34.0F : 20}, place);
    row.score = Skin::addText(*row.object, "", {text, isOwn ? -15.0F : -10}, {110, isOwn ? 26.0F : 22}, score);
    // showPlaces() finds the arrow by this name.
    if (isOwn)
        Skin::addImage(*row.object, "icon", {76, 18}, {26, 26}, {{"role", "up"}, {"main", "#5af070"}}).object().name =
            "Up";
    return row;
}

// Whoever comes while the winners are found sees it once they are: meanwhile nobody tells places or prizes.
bool TournamentPanel::isSeen() const {
    // An expired tournament passes only by way of counts(), that is, if the data kept is still
    // from before its end.
    return _tournament->counts() || _tournament->state() == TournamentState::Finished;
}

void TournamentPanel::onChanged() {
    using enum TournamentState;
    const TournamentState state = _tournament->state();
    // The panel and its tab take turns: _isFolded decides which one is there.
    _panel->setActive(isSeen() && !_isFolded);
    _tab->setActive(isSeen() && _isFolded);
    if (!isSeen()) {
        // With both forgotten, the next tournament's pool appears without rolling from the old
        // one, and its rows stand in place without sliding.
        _shownPool = _shownPlace = 0;
        return;
    }
    _running->setActive(state != Finished);
    // Has to be read before the next line switches _over on, or the result would never count as
    // new and its clip would not play.
    const bool isNew = state == Finished && !_over->active();
    _over->setActive(state == Finished);
    _players->setText(places(_tournament->data().PlayersNumber));
    if (state != Expired) _counting->stop();
    // News may come again and again while the winners are found; a clip that already runs is left
    // alone, or the heartbeat would begin anew each time.
    if (state == Expired && !_counting->isPlaying()) _counting->play();
    if (state == Active) showActive();
    if (state == Finished) showFinished();
    if (isNew) _resultComes->play("come", false);
}

void TournamentPanel::showActive() {
    const TournamentResponseData& data = _tournament->data();
    // Lines for which there is no score yet are emptied, so that none keeps an old one.
    for (std::size_t i = 0; i < _best.size(); i++)
        _best[i]->setText(i < data.TopScore.size() ? StringUtil::getPriceFormat(data.TopScore[i]) : "");
    showPrizePool(data.PrizePool);
    showPlaces();
}

void TournamentPanel::showPrizePool(std::int64_t pool) {
    // A pool that goes from 0 to 5000 appears at once; from 5000 to 5200 it rolls for two seconds.
    // The same pool again leaves a roll under way alone.
    const std::int64_t before = std::exchange(_shownPool, pool);
    if (before == pool) return;
    // Otherwise the earlier roll would go on writing its own numbers into the same label.
    _rolling.stop();
    if (before < 1) return _pool->setText(StringUtil::getPriceFormat(pool));
    _rolling = start(RollingMeter::doRoll(_pool).fromValue(before).toValue(pool).withTime(rolling).toCoroutine());
}

// The player's row slides between those of their neighbours.
void TournamentPanel::showPlaces() {
    const TournamentResponseData& data = _tournament->data();
    const std::int32_t before = std::exchange(_shownPlace, data.Place);
    // From no place to #12 is a first showing and not a move. From #12 to #9 the rows slide and
    // the arrow appears, since the smaller number is the better place; from #9 to #12 they slide
    // without it.
    const bool hasMoved = before != 0 && before != data.Place;
    // If the place is the same as before, the arrow stays as the last move left it.
    if (before != data.Place) _own.object->find("Up")->setActive(hasMoved && data.Place < before);
    float top = firstRow;
    std::size_t neighbour = 0;
    for (const TournamentPlayerInfo& player : data.Near) {
        // The player is recognised by the place alone, so data.Place and the entry in data.Near
        // have to come from the same reply.
        const bool isOwn = player.Place == data.Place;
        if (!isOwn && neighbour == _neighbours.size()) break;
        Row& row = isOwn ? _own : _neighbours[neighbour++];
        const float height = isOwn ? ownHeight : rowHeight;
        // Rows hang from their upper edge, while positions count from the middle. A neighbour
        // first gives 6 - 27 = -21, then the player -56 - 44 = -100, and the next neighbour -152 -
        // 27 = -179.
        const Vec3 place{0, top - height / 2, 0};
        fill(row, player);
        // A slide from the news before would otherwise keep pulling the row toward its old place.
        world().tweens().killAll(*row.object);
        if (hasMoved) {
            world().tweens().move(*row.object, place, moving).ease(Ease::InOutCubic);
        } else {
            row.object->place.position = place;
        }
        top -= height + gap;
    }
    // Rows that got no player are hidden, as when there is nobody on one side of the player.
    for (std::size_t i = 0; i < _neighbours.size(); i++) _neighbours[i].object->setActive(i < neighbour);
}

// Whoever hasn't won anything yet has no place to tell.
void TournamentPanel::fill(Row& row, const TournamentPlayerInfo& player) {
    // Applies to the player's row alone: a neighbour without a score still shows the place.
    const bool isOut = &row == &_own && player.Score == 0;
    const float avatar = row.avatar->place.size.x;
    PicturePtr picture = DefaultAvatarsSet::draw(player.IconIndex, avatar);
    // An index without a picture of its own falls back to the first avatar.
    row.avatar->get<Image>()->setPicture(picture ? picture : DefaultAvatarsSet::draw(0, avatar));
    row.place->setText(isOut ? "WIN" : "#" + std::to_string(player.Place));
    row.score->setText(isOut ? "TO ENTER" : StringUtil::getPriceFormat(player.Score));
    // The tab repeats the place, so that it can still be read while the panel is folded.
    if (&row == &_own) _tabText->setText(isOut ? "WIN!" : "#" + std::to_string(player.Place));
}

// The last prize is shared by all from there to a part of the players: each sees what one of them gets.
void TournamentPanel::showFinished() {
    const TournamentResponseData& data = _tournament->data();
    _resultHint->setText("");
    for (std::size_t i = 0; i < _prizes.size(); i++) {
        std::int64_t prize = i < data.Prizes.size() ? data.Prizes[i].Prize : 0;
        const auto ahead = static_cast<std::int32_t>(i);
        // Only the last prize in the data is shared. With 200 players and a percentage of 10 it
        // reaches down to place 200 * 10 / 100 = 20; for the prizes before it this stays 0.
        const std::int32_t last =
            i + 1 == data.Prizes.size() ? data.PlayersNumber * data.Prizes[i].Percentage / 100 : 0;
        // If that prize is the third, two players are ahead, so 18000 is divided among 20 - 2 = 18
        // and shows as 1000. If the range holds a single place, the prize stays whole and there is
        // no hint.
        if (last > ahead + 1) {
            prize /= last - ahead;
            _resultHint->setText("THE SAME UP TO #" + std::to_string(last));
        }
        _prizes[i]->setText(StringUtil::getPriceFormat(prize));
        _prizes[i]->object().parent()->setActive(prize > 0);
    }
    const std::string place = data.Place > 0 ? "#" + std::to_string(data.Place) : "";
    _result->setText(place.empty() ? "" : place + " PLACE");
    _tabText->setText(place.empty() ? "SOON" : place);
    // The next tournament begins like a first showing, without a slide or an arrow from this one's
    // place.
    _shownPlace = 0;
}

void TournamentPanel::onUpdate() {
    if (!_sides->left().active()) return;
    const bool isTaken = _sides->isTaken(*_room);
    // Folds only at the moment when the room is taken or given back, so that the player may unfold
    // the panel in between. When the room is free again, a panel the player had folded away stays
    // folded.
    if (std::exchange(_isTaken, isTaken) != isTaken) fold(isTaken || _isUnwanted);
    if (!isSeen()) return;
    const std::int32_t left = _tournament->secondsLeft();
    char text[24];
    // 125 seconds become 02:05. From an hour on this text is dropped for the longer timer format.
    std::snprintf(text, sizeof text, "%02d:%02d", left / 60, left % 60);
    const std::string time = left < 3600 ? text : TimeUtil::toTimerFormat(std::chrono::seconds(left));
    const TournamentState state = _tournament->state();
    // An active tournament whose time has run out reads as being counted, too, until the next
    // reply brings its new state.
    const bool isOver = left == 0 || state == TournamentState::Expired;  // a game that outlasts it still counts
    _time->setText(state == TournamentState::Finished ? left == 0 ? "NEXT ONE BEGINS" : "NEXT IN " + time
                   : isOver                           ? "COUNTING..."
                                                      : time);
}

void TournamentPanel::onFold(Button&) {
    // The arrow and the tab both come here. The wish is kept apart from _isFolded, because the
    // machine can fold the panel without the player wanting it.
    _isUnwanted = !_isFolded;
    fold(_isUnwanted);
}

void TournamentPanel::fold(bool isFolded) {
    // Folding to the state it already has would start the slide over.
    if (std::exchange(_isFolded, isFolded) == isFolded) return;
    // A slide still under way must not go on moving the panel once it is placed anew.
    world().tweens().killAll(*_panel);
    if (!isSeen()) {  // whoever comes finds it so
        // No slide is needed when nothing is shown. The panel waits at its open place, and
        // onChanged() later picks the panel or the tab by _isFolded.
        _panel->place.position = here;
        return;
    }
    // On the way out, too, the panel has to be active to be seen sliding; onChanged() switches it
    // off at the end and brings the tab.
    _panel->setActive(true);
    _panel->place.position = isFolded ? here : away;
    world().tweens().move(*_panel, isFolded ? away : here, folding).onComplete([this] { onChanged(); });
    _tab->setActive(false);
}

}  // namespace pyxa
