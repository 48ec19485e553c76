/*
 * Guesses from a symbol's name, Kind and worth how it looks, lets a machine's table override the
 * guess, and draws the result. The first constructor fills role and values; the second one calls
 * it, applies the table's lines and may point file at the machine's own art. picture() then draws
 * that file, or else the role's shape in symbol.svg. The blurred copy for fast reels is made from
 * a finished picture.
 */
#include "slots/engine/kit/SymbolLook.h"

#include <algorithm>
#include <array>

#include "engine/base/Console.h"
#include "engine/base/Content.h"
#include "engine/base/Format.h"
#include "slots/engine/math/TextTable.h"

namespace pyxa {
namespace {

struct Guess {
    std::string_view words;  // a symbol's letters, or a part of them if it is long enough
    std::string_view role;
    std::string_view text = {};
};
// The first entry that fits wins, so the order counts: "jackpot" must come before "jack", or
// JACKPOT would become a royal J.
constexpr Guess guesses[] = {
    {"blank bl empty", "blank"},
    {"wild w z", "wild"},
    {"bonus bn bo", "scatter", "BONUS"},
    {"fg fs free", "scatter", "FREE"},
    {"scat s", "scatter"},
    {"jackpot jp", "scatter", "JACKPOT"},
    {"seven h", "seven"},
    {"bar", "bar"},
    {"cherry", "cherry"},
    {"bell", "bell"},
    {"star", "star"},
    {"coin cash chip", "coin"},
    {"money", "dollar"},
    {"gem jewel", "gem"},
    {"fire", "flame"},
    {"x", "prize"},
    {"a ace", "royal", "A"},
    {"k king", "royal", "K"},
    {"q queen", "royal", "Q"},
    {"j jack", "royal", "J"},
    {"t ten", "ten", "10"},
    {"n nine", "royal", "9"},
};
// Shapes that a symbol gets which is called as they are.
constexpr std::string_view shapes =
    "lemon orange plum grapes watermelon strawberry banana chili crown ring diamond ruby emerald sapphire pearl dollar "
    "bag chest key lamp trophy clover horseshoe heart dice gift sun moon planet rocket bolt flame snowflake fan "
    "lantern "
    "dragon panda pyramid ankh scarab eye book hat boot cactus guitar horse buffalo wolf eagle anchor fish pirate palm "
    "cocktail mask rose candy cupcake pumpkin mushroom owl lion wheel";
// Both lists are indexed by Kind modulo their length. As 6 and 13 share no divisor, a pair of
// picture and colour comes back after 78 kinds; Kind 6 gives a gem in #e83090.
constexpr std::string_view pictures[] = {"gem", "bell", "heart", "star", "crown", "clover"};
constexpr std::string_view colors[] = {"#e0182d", "#1c6fe8", "#18a83c", "#9a2be8", "#f07010", "#0fa0b0", "#e83090",
                                       "#e0a010", "#5048e0", "#70b010", "#c02060", "#2090f0", "#b85a20"};

// How many letters fit at the usual size, and that size.
struct Fit {
    std::string_view role;
    std::size_t letters;
    int size;
};
constexpr Fit fits[] = {{"wild", 4, 68},  {"scatter", 7, 38}, {"bar", 3, 66},
                        {"prize", 3, 62}, {"wildx", 3, 74},   {"text", 2, 116}};

std::string lowerCase(std::string text) {
    for (char& c : text) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
    return text;
}

// Short words must be the whole name, or the "s" would make a scatter of ROSE. Longer ones may
// stand inside it, so "cwildx" is a wild.
bool fitsName(const Guess& guess, std::string_view letters) {
    return std::ranges::any_of(split(guess.words), [&](std::string_view word) {
        return letters == word || (word.size() > 2 && letters.find(word) != std::string_view::npos);
    });
}

// Each pixel becomes the mean of those up to so far above and below it.
PicturePtr average(const Picture& picture, int pixels) {
    const int width = picture.width, height = picture.height + pixels;
    std::vector<std::uint32_t> result(static_cast<std::size_t>(width) * height);
    std::vector<std::array<int, 4>> sums(static_cast<std::size_t>(width));
    // Rows outside the picture add nothing but still count in the division, so the ends fade out.
    const auto add = [&](int y, int sign) {
        if (y < 0 || y >= picture.height) return;
        const std::uint32_t* row = picture.row(y);
        for (int x = 0; x < width; x++) {
            for (int part = 0; part < 4; part++) sums[x][part] += sign * static_cast<int>(row[x] >> 8 * part & 255);
        }
    };
    for (int y = 0; y < height; y++) {
        // A running sum: one row enters and one leaves. With 4 pixels, row 5 of the result is the
        // mean of rows 2 to 5 of the picture.
        add(y, 1);
        add(y - pixels, -1);
        std::uint32_t* row = &result[static_cast<std::size_t>(y) * width];
        for (int x = 0; x < width; x++) {
            for (int part = 0; part < 4; part++)
                row[x] |= static_cast<std::uint32_t>(sums[x][part] / pixels) << 8 * part;
        }
    }
    return std::make_shared<Picture>(width, height, std::move(result));
}

// Letters and digits of a symbol's name. Classics number their sevens and bars: S3, B2, and H7 beside L7.
std::pair<std::string, std::string> partsOf(std::string_view name) {
    std::string letters, digits;
    for (char c : name) {
        if (std::isdigit(static_cast<unsigned char>(c))) digits += c;
        if (std::isalpha(static_cast<unsigned char>(c))) letters += c;
    }
    letters = lowerCase(std::move(letters));
    if (letters.size() != 1 || digits.empty()) return {letters, digits};
    // H7 and L7 are both sevens and lose their digit, but X7 stays a prize of 7X.
    if (digits == "7" && letters != "x") return {"seven", ""};
    return {letters == "s" ? "seven" : letters == "b" ? "bar" : letters, digits};
}

}  // namespace

SymbolLook::SymbolLook(const SlotSymbol& symbol) : _isBonus(symbol.IsBonus) {
    const auto [letters, digits] = partsOf(symbol.Name);
    const auto place = static_cast<std::size_t>(symbol.Kind);
    values["main"] = colors[place % std::size(colors)];
    const auto guess = std::ranges::find_if(guesses, [&](const Guess& each) { return fitsName(each, letters); });
    if (guess == std::end(guesses)) {
        const auto names = split(shapes);
        const bool isShape = std::ranges::find(names, letters) != names.end();
        role = isShape ? letters : pictures[place % std::size(pictures)];
        return;
    }
    role = guess->role;
    if (!guess->text.empty()) values["name"] = guess->text;
    if ((role == "bar" || role == "seven") && (digits == "2" || digits == "3")) role += digits;
    if (role == "wild" && letters.ends_with('x')) role = "wildx";
    const bool hasValue = symbol.factor() > 0;
    if (role == "scatter" && hasValue) role = "prize";
    // Replaces a text such as BONUS that the guess has set. The worth goes before the name's
    // digits: C_WILD_05X with 0.5 reads 0.5X, not 05X.
    if (role == "prize" || role == "wildx") values["name"] = (hasValue ? numberText(symbol.factor()) : digits) + "X";
}

SymbolLook::SymbolLook(const SlotSymbol& symbol, std::string_view table) : SymbolLook(symbol) {
    SvgValues guessed = values;
    std::string art, chosen;
    // Lines take effect in their order, whether for * or for the name, so a later one overrides an
    // earlier one.
    for (std::string_view line : split(table, ";\n")) {
        const auto words = split(line);
        if (words.empty() || (words.front() != symbol.Name && words.front() != "*")) continue;
        for (std::string_view word : std::span(words).subspan(1)) {
            const auto [name, value] = divide(word, '=');
            if (name == "art") {
                art = value;
            } else if (word.find('=') != std::string_view::npos) {
                values[std::string(name)] = value;
            } else {
                chosen = word;
                // The guessed text belongs to the guessed role. A name= must therefore follow the
                // role on its line: "Z name=ZEUS wild" would lose it.
                values.erase("name");
            }
        }
    }
    if (const std::size_t slash = chosen.rfind('/'); slash != std::string::npos) {
        file = chosen;
        chosen.erase(0, slash + 1);
    } else if (!art.empty() && role != "blank") {
        // Must run before role takes the chosen word, as findFile tells letters and numbers by the
        // guessed role.
        findFile(art, {chosen, lowerCase(symbol.Name), role});
    }
    if (!chosen.empty()) role = chosen;
    // Own art gets the guessed name back if the table gave none; merge() leaves existing keys
    // alone.
    if (file != "symbol") values.merge(guessed);
}

// A folder is searched for all names before the next one: with Machine136,prints, K takes
// Machine136/letter even if prints has a k.
void SymbolLook::findFile(const std::string& art, std::vector<std::string> names) {
    if (role == "royal" || role == "ten" || role == "text") names.emplace_back("letter");
    for (std::string_view folder : split(art, ",")) {
        for (const std::string& name : names) {
            file = std::string(folder) + "/" + name;
            if (!name.empty() && hasPicture(file)) return;
        }
    }
    file = "symbol";
}

bool SymbolLook::isShape(std::string_view role) {
    // Read once, at the first call. The quotes in the search keep "seven" from matching "seven2".
    static const std::string shapes = engine::readContent("pictures/symbol.svg");
    return role == "blank" || shapes.find("id=\"" + std::string(role) + "\"") != std::string::npos;
}

PicturePtr SymbolLook::picture(Vec2 size) const {
    if (!isShape(role) && !file.ends_with('/' + role)) {  // misspelt
        const std::string seen = file == "symbol" ? "is invisible" : "looks like " + file;
        engine::console::write(engine::console::Level::Error,
                               "A symbol " + seen + ": there is neither a picture nor a shape \"" + role + '"');
    }
    if (file != "symbol") return drawPicture(file, size, values);
    SvgValues all = values;
    all["role"] = role;
    // Goes into the copy alone, as SymbolBuilder adds its label when values has no name.
    if (role == "prize") all.try_emplace("name", "");  // the machine writes it on the symbol
    const auto fit = std::ranges::find(fits, role, &Fit::role);
    const auto name = values.find("name");
    if (fit != std::end(fits) && name != values.end() && name->second.size() > fit->letters) {
        // Shrinks in proportion, rounded down: 0.5X on a wildx has 4 letters where 3 fit, so 74 *
        // 3 / 4 gives 55. A size from the table stays, as emplace doesn't replace it.
        all.emplace("size", std::to_string(fit->size * fit->letters / name->second.size()));
    }
    return drawPicture("symbol", size, all);
}

bool SymbolLook::isSpecial() const {
    return _isBonus || role == "wild" || role == "wildx" || role == "scatter" || role == "coin" || role == "prize";
}

// A single average would show the edges twice.
PicturePtr smear(const PicturePtr& picture, int pixels) {
    // The two passes share the pixels, 7 as 3 and 4, so the result has the height announced here.
    // The lambda copies the pointer, which keeps the source alive for it.
    return Picture::soon(picture->width, picture->height + pixels,
                         [=] { return average(*average(*picture, pixels / 2), pixels - pixels / 2); });
}

}  // namespace pyxa
