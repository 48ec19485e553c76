/*
 * Deals bingo cards and plays them ball by ball. Luck is settled when newGame deals: the card and
 * the order of all balls are drawn then, and each paid ball only moves Step on and looks for
 * complete patterns. A game goes from in_progress to won or expired. Each call starts with
 * currentGame, which brings the state up to date and deals the very first card.
 */
#include <algorithm>
#include <numeric>

#include "server/Secret.h"
#include "server/rules/Rules.h"

namespace server {
namespace {

using namespace pyxa;

constexpr int COLUMN = 5;             // cells
constexpr int COLUMN_NUMBERS = 15;    // from which those of a column are drawn
constexpr std::int64_t DRIFT = 5000;  // milliseconds by which the countdown of a device may be ahead

std::vector<std::int32_t> drawCard(engine::Random& random) {
    std::vector<std::int32_t> card;
    for (int column = 0; column < COLUMN; column++) {
        std::vector<std::int32_t> numbers(COLUMN_NUMBERS);
        std::iota(numbers.begin(), numbers.end(), column * COLUMN_NUMBERS + 1);
        shuffle(std::span(numbers), random);
        // The first column draws from 1 to 15, the last from 61 to 75. Taking the first five of a
        // shuffled column can't repeat a number.
        card.insert(card.end(), numbers.begin(), numbers.begin() + COLUMN);
    }
    // Leaves 24 numbers, so those behind the free cell move up by one; cellOf turns an index back
    // into a cell.
    card.erase(card.begin() + BingoGameResponseData::FREE_CELL);
    return card;
}

// All numbers in the order in which they will fall. One of the patterns is complete within so many balls.
std::vector<std::int32_t> drawSequence(const std::vector<std::int32_t>& card, const BingoCardContent& content,
                                       engine::Random& random) {
    const auto pattern = content.WinTemplates[random.below(static_cast<std::uint32_t>(content.WinTemplates.size()))];
    std::vector<std::int32_t> balls(COLUMN * COLUMN_NUMBERS);
    std::iota(balls.begin(), balls.end(), 1);
    shuffle(std::span(balls), random);
    auto isNeeded = [&](std::int32_t ball) {
        // A ball that isn't on the card gives the index card.size() and counts as not needed.
        auto index = static_cast<std::size_t>(std::ranges::find(card, ball) - card.begin());
        return index < card.size() && (pattern >> BingoGameResponseData::cellOf(index) & 1) != 0;
    };
    std::ranges::stable_partition(balls, isNeeded);
    // Say the pattern needs 5 balls and content.Balls is 30: those 5 are mixed with 25 others, so
    // the last needed one falls as ball 30 at the latest. Balls mustn't be below the cells of a
    // pattern nor above 75.
    shuffle(std::span(balls).first(static_cast<std::size_t>(content.Balls)), random);
    return balls;
}

BingoGameResponseData newGame(const Call& call, std::int32_t level) {
    const BingoCardContent& content = call.content.bingo.Cards[static_cast<std::size_t>(level - 1)];
    BingoGameResponseData game{.Name = content.Name, .CardNumbers = drawCard(call.random), .Level = level};
    game.BallsSequence = drawSequence(game.CardNumbers, content, call.random);
    game.WinTemplates = content.WinTemplates;
    game.State = "in_progress";
    game.ExpiredAt = call.now + call.content.bingo.Hours * HOUR;
    game.ID = drawSecret();
    return game;
}

std::vector<std::int32_t> matches(const BingoGameResponseData& game) {
    std::vector<std::int32_t> matched;
    for (std::size_t i = 0; i < game.WinTemplates.size(); i++) {
        // A template is complete if none of its bits is uncovered: 0111 against covered 0101
        // leaves 0010, so it isn't. Any template can win, not just the one picked in drawSequence.
        if ((game.WinTemplates[i] & ~game.coveredCells()) == 0) matched.push_back(static_cast<std::int32_t>(i));
    }
    return matched;
}

// The player's game as it is now. A host may have taken away the cards of the highest levels.
BingoGameResponseData& currentGame(Call& call) {
    BingoGameResponseData& game = call.player.bingo;
    const auto levels = static_cast<std::int32_t>(call.content.bingo.Cards.size());
    game.Level = std::min(game.Level, levels);
    if (game.ID.empty()) game = newGame(call, 1);
    // With ten cards, 3 leads to 4 and 10 back to 1.
    game.NextLevel = game.Level % levels + 1;
    if (game.State == "in_progress" && game.ExpiredAt <= call.now) game.State = "expired";
    game.Gift = call.content.bingo.Cards[static_cast<std::size_t>(game.Level - 1)].Gift;
    game.CurrentTime = call.now;
    return game;
}

// Who hasn't even begun an old card gets another one.
GetBingoGameResponse getBingoGame(Call& call) {
    const BingoGameResponseData& game = currentGame(call);
    // newGame doesn't fill in NextLevel, Gift and CurrentTime, so currentGame runs once more
    // below.
    if (game.State == "expired" && game.Step == 0) call.player.bingo = newGame(call, game.Level);
    return accept(currentGame(call));
}

BingoBallResponse postBingoBall(Call& call) {
    BingoGameResponseData& game = currentGame(call);
    if (game.State != "in_progress") return Refusal{0, "The game is over"};
    if (call.player.owned(ResourcesKeys::BINGO_BALLS) < 1) return Refusal{0, "There are no balls left"};
    call.player.give(ResourcesKeys::BINGO_BALLS, -1);
    // Has to come before matches, or the ball just paid for wouldn't count.
    game.Step++;
    game.MatchedTemplatesID = matches(game);
    if (!game.MatchedTemplatesID.empty()) game.State = "won";
    return accept(BingoBallResponseData{game.Step, game.MatchedTemplatesID});
}

BingoBallResponse getBingoBall(Call& call) {
    const BingoGameResponseData& game = currentGame(call);
    return accept(BingoBallResponseData{game.Step, game.MatchedTemplatesID});
}

// A won card brings its gift and the next level, an expired one may be tried again.
EndBingoGameResponse postBingoGame(Call& call) {
    const BingoGameResponseData& game = currentGame(call);
    // A card with 3 seconds left may be ended and counts as not won, one with 6 seconds left may
    // not.
    if (game.State == "in_progress" && game.ExpiredAt > call.now + DRIFT) return Refusal{0, "The game isn't over"};
    EndBingoGameResponseData data;
    std::int32_t level = game.Level;
    if (game.State == "won") {
        data.ResourcesDelta = {{game.Gift, 1}};
        call.player.give(data.ResourcesDelta);
        level = game.NextLevel;
    }
    call.player.bingo = newGame(call, level);
    data.NextGame = currentGame(call);
    return accept(std::move(data));
}

}  // namespace

Rules bingoRules() {
    return {{calls::getBingoGame, getBingoGame},
            {calls::postBingoBall, postBingoBall},
            {calls::getBingoBall, getBingoBall},
            {calls::postBingoGame, postBingoGame}};
}

}  // namespace server
