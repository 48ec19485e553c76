/*
 * Reads a score from text, line by line, into the notes and settings of a Score. A line is a
 * setting, a part with notes after a colon, the beginning of a named passage or a call to play
 * some. Parts below each other start at the same beat, _passage, until an empty line or a play
 * moves it to the end of all parts so far; the lines of a named passage wait until they are
 * played. Swing and the limit on time come last, since settings may stand below the notes. The
 * first mistake ends the reading; an empty message means success.
 */
#include "engine/audio/Score.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <map>

namespace engine {
namespace {

// Whoever writes more has made a mistake, for which nobody should wait.
constexpr double longestSound = 300;  // seconds
constexpr int mostNotes = 100'000;
// Checked while notes are read, when the tempo may still change, so that a huge repeat stops
// early. At tempo 120 these beats last the 300 seconds above.
constexpr double mostBeats = 600;
constexpr const char* tooLong = "it lasts too long";

// Cuts the next word off the text; empty at its end.
std::string_view nextWord(std::string_view& text) {
    text.remove_prefix(std::min(text.find_first_not_of(" \t"), text.size()));
    std::string_view word = text.substr(0, text.find_first_of(" \t"));
    text.remove_prefix(word.size());
    return word;
}

// Reads "3", "0.75" or "3/4".
bool readNumber(std::string_view text, double& number) {
    // from_chars stops at the first character it can't use: of "3/4" it reads 3, finds the slash,
    // then reads 4 and gives 0.75. Other leftovers or a divisor that isn't above 0 fail, though
    // number may have changed by then.
    const char* end = text.data() + text.size();
    auto [at, error] = std::from_chars(text.data(), end, number);
    if (error != std::errc() || !std::isfinite(number)) return false;
    if (at == end) return true;
    double parts = 0;
    auto [last, fault] = std::from_chars(at + 1, end, parts);
    number /= parts;
    return *at == '/' && fault == std::errc() && last == end && parts > 0;
}

// How loud an instrument plays, and where it sits.
struct Seat {
    double loudness = 1;
    double lastLoudness = 1;  // at the end of the line
    double place = 0;
};

class ScoreReader {
public:
    explicit ScoreReader(Score& score) : _score(score) {}

    std::string read(std::string_view text) {
        for (_line = 1; !text.empty(); _line++) {
            std::string_view line = text.substr(0, text.find('\n'));
            text.remove_prefix(std::min(line.size() + 1, text.size()));
            if (line.starts_with('#')) continue;
            // The blank before # matters: "c#5" stays whole, while " # softer" is cut off. A line
            // that begins with # was skipped above, so it doesn't end a passage as an empty one
            // does.
            if (!readLine(line.substr(0, line.find(" #")))) return "line " + std::to_string(_line) + ": " + _error;
        }
        if (_swing != 0.5) swing();
        const double beat = 60 / _score.tempo;
        if (std::max({_score.beats * beat, _score.echoBeats * beat, _score.length}) > longestSound) return tooLong;
        return _score.beats > 0 ? "" : "no note is written";
    }

private:
    bool fail(std::string_view what, std::string_view which = {}) {
        _error = std::string(what) + std::string(which);
        return false;
    }

    bool readLine(std::string_view line) {
        std::string_view rest = line;
        const std::string_view name = nextWord(rest);
        if (name.empty()) {
            _named = nullptr;
            beginPassage();
        } else if (name == "passage") {  // is kept until it is to be played
            const std::string_view called = nextWord(rest);
            if (called.empty()) return fail("a passage needs a name");
            // A name that is used again adds to its lines. The pointer stays good as more passages
            // come, since a map doesn't move its elements.
            _named = &_passages[std::string(called)];
        } else if (_named) {
            // What is kept is a view into the text given to read, not a copy. The number lets a
            // mistake be reported where it was written.
            _named->push_back({_line, line});
        } else if (name == "play") {
            return playPassages(rest);
        } else {
            return readWritten(line);
        }
        return true;
    }

    bool readWritten(std::string_view line) {
        const std::size_t colon = line.find(':');
        return colon == line.npos ? readSetting(line) : readPart(line.substr(0, colon), line.substr(colon + 1));
    }

    // What is read next follows when all above has ended.
    void beginPassage() {
        _passage = _score.beats;
        _end = 0;
    }

    // "verse+drums bridge": verse and drums together, then the bridge.
    bool playPassages(std::string_view names) {
        // Lines of a passage put their own number into _line, so a mistake in them is reported
        // there; this one is put back for the names that follow.
        const int line = _line;
        for (std::string_view together = nextWord(names); !together.empty(); together = nextWord(names)) {
            beginPassage();
            while (!together.empty()) {
                const std::string_view name = together.substr(0, together.find('+'));
                together.remove_prefix(std::min(name.size() + 1, together.size()));
                const auto passage = _passages.find(name);
                if (passage == _passages.end()) return fail("there is no passage called ", name);
                for (const auto& [number, text] : passage->second) {
                    _line = number;
                    if (!readWritten(text)) return false;
                }
                _line = line;
            }
        }
        beginPassage();
        return true;
    }

    bool readSetting(std::string_view line) {
        std::string_view rest = line;
        const std::string_view name = nextWord(rest);
        // Instruments are tried before settings. What is written here stays in _seats, where later
        // parts of this instrument begin; parts already read keep theirs.
        if (const Instrument* instrument = Instrument::find(name)) return readSeat(rest, _seats[instrument]);
        for (const auto& [word, isOn] :
             {std::pair{"loop", &_score.loop}, {"varies", &_score.varies}, {"hushes", &_score.hushes}}) {
            if (name != word) continue;
            *isOn = true;
            return nextWord(rest).empty() || fail("too many words: ", line);
        }
        double value = 1;
        std::string_view number = nextWord(rest);
        if (!readNumber(number, value)) return fail("a number should follow ", name);
        // A known word with a value out of its range, such as a swing of 1, runs on to the last
        // branch and is refused there.
        if (name == "tempo" && value >= 10) {
            _score.tempo = value;
        } else if (name == "bar" && value > 0) {
            _bar = value;
        } else if (name == "swing" && value >= 0.5 && value < 1) {
            _swing = value;
        } else if (name == "length" && value > 0) {
            _score.length = value;
        } else if (name == "loudness" && value < 0) {
            _score.loudness = static_cast<float>(value);
        } else if (name == "volume") {
            _score.volume = static_cast<float>(value);
        } else if (name == "room") {
            _score.room = static_cast<float>(value);
        } else if (name == "echo" && value < 1) {
            _score.echo = static_cast<float>(value);
            number = nextWord(rest);
            if (!number.empty() && !readNumber(number, _score.echoBeats)) return fail("no number of beats: ", number);
        } else {
            return fail("no setting or instrument: ", line);
        }
        return nextWord(rest).empty() || fail("too many words: ", line);
    }

    bool readSeat(std::string_view words, Seat& seat) {
        // "0.5>1 left 0.3" grows from 0.5 to 1 and sits at -0.3. A loudness or place that isn't
        // mentioned keeps the value the seat came with.
        for (std::string_view word = nextWord(words); !word.empty(); word = nextWord(words)) {
            if (word == "left" || word == "right") {
                if (!readNumber(nextWord(words), seat.place)) return fail("a number should follow ", word);
                if (word == "left") seat.place = -seat.place;
                continue;
            }
            const std::size_t to = word.find('>');
            if (!readNumber(word.substr(0, to), seat.loudness)) return fail("no loudness: ", word);
            seat.lastLoudness = seat.loudness;
            if (to != word.npos && !readNumber(word.substr(to + 1), seat.lastLoudness))
                return fail("no loudness: ", word);
        }
        return true;
    }

    bool readPart(std::string_view head, std::string_view notes) {
        std::string_view name = nextWord(head);
        if (name == "chords") return readChords(notes);
        _instrument = Instrument::find(name);
        if (!_instrument) return fail("there is no instrument called ", name);
        // A copy: words before the colon count for this line alone.
        Seat seat = _seats[_instrument];
        if (!readSeat(head, seat)) return false;

        _beat = _passage;
        _length = 1;
        _octave = 4;
        const std::size_t first = _score.notes.size();
        if (!readNotes(notes)) return false;
        // The line's length is known only now, so loudness is spread afterwards: from 0.5 to 1
        // over 8 beats, a note at beat 4 gets 0.75 of its own. A line without notes never comes to
        // the division by its length.
        for (std::size_t i = first; i < _score.notes.size(); i++) {
            Score::Note& note = _score.notes[i];
            const double t = (note.start - _passage) / (_beat - _passage);
            note.loudness *= static_cast<float>(seat.loudness + t * (seat.lastLoudness - seat.loudness));
            note.place = static_cast<float>(std::clamp(seat.place, -1.0, 1.0));
        }
        _score.beats = std::max(_score.beats, _beat);
        return endLine();
    }

    // In a tune the lines of a passage end together: one that is forgotten leaves the others waiting.
    bool endLine() {
        const double length = _beat - _passage;
        // Fractions such as 1/3 don't add up exactly, hence the tolerance. The first line of a
        // passage finds _end at 0 and sets the length for the rest.
        if (_score.loop && _end > 0 && std::abs(length - _end) > 1e-6) {
            char text[80];
            std::snprintf(text, sizeof text, "it lasts %g beats, those before it %g", length, _end);
            return fail(text);
        }
        _end = std::max(_end, length);
        return true;
    }

    // The notes that 1, 2, 3 … mean while each chord lasts. They aren't heard by themselves.
    bool readChords(std::string_view notes) {
        const std::size_t first = _score.notes.size();
        _instrument = Instrument::find("piano");
        _beat = _passage;
        _length = 1;
        if (!readNotes(notes)) return false;
        // Cleared after reading, so numbers in this line still mean steps of the chords before.
        // The new ones hold in later passages too, until others are written.
        _chords.clear();
        for (std::size_t i = first; i < _score.notes.size(); i++) {
            const Score::Note& note = _score.notes[i];
            if (_chords.empty() || _chords.back().start != note.start - _passage)
                _chords.push_back({note.start - _passage, {}});
            _chords.back().pitches.push_back(note.pitch);
        }
        // The notes have served to carry pitches. As _score.beats isn't raised, chords alone don't
        // make the score longer.
        _score.notes.resize(first);
        _chordsEnd = _beat - _passage;
        return endLine();
    }

    // After the last note of the chord comes its first again, an octave higher.
    bool readStep(std::string_view text, float& pitch) {
        std::size_t step = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), step);
        if (error != std::errc() || end != text.data() + text.size() || step == 0 || _chords.empty()) return false;
        // Chords begin again when they are shorter than the part: if they last 8 beats, beat 13
        // looks up beat 5. The small addition keeps a beat summed from fractions from falling just
        // before its chord.
        const double at = std::fmod(_beat - _passage + 1e-6, _chordsEnd);
        const auto next = std::ranges::find_if(_chords, [&](const Chord& chord) { return chord.start > at; });
        const std::vector<float>& pitches = (next == _chords.begin() ? next : next - 1)->pitches;
        // In a chord of three, step 5 is index 4: the second pitch, 12 semitones up.
        pitch = pitches[(step - 1) % pitches.size()] + 12 * static_cast<float>((step - 1) / pitches.size());
        return true;
    }

    // The first half of every beat takes longer than the second.
    void swing() {
        const auto moved = [&](double beat) {
            // With a swing of 0.6, beat 2.5 moves to 2.6 and 2.75 to 2.8, while whole beats stay.
            // A beat a hair below a whole one counts as that one, and max then keeps its part from
            // being negative.
            const double whole = std::floor(beat + 1e-9);
            const double part = std::max(0.0, beat - whole);
            return whole + (part < 0.5 ? part * 2 * _swing : _swing + (2 * part - 1) * (1 - _swing));
        };
        for (Score::Note& note : _score.notes) {
            // Both ends are moved, so notes that touched still do; the end has to be reckoned
            // before start changes.
            const double end = moved(note.start + note.length);
            note.start = moved(note.start);
            note.length = end - note.start;
        }
    }

    bool readNotes(std::string_view text) {
        while (true) {
            text.remove_prefix(std::min(text.find_first_not_of(" \t"), text.size()));
            if (text.empty()) return true;
            if (text[0] == '(') {
                if (!readRepeat(text)) return false;
                continue;
            }
            // A chord has blanks inside, so the word's end is looked for from its ] on, which
            // takes in marks such as "!:2".
            const std::size_t chord = text[0] == '[' ? text.find(']') : 0;
            if (chord == text.npos) return fail("a ] is missing after ", text);
            std::string_view word = text.substr(0, text.find_first_of(" \t", chord));
            text.remove_prefix(word.size());
            if (word == "|") {
                const double bars = (_beat - _passage) / _bar;
                if (std::abs(bars - std::round(bars)) > 1e-6) return fail("the bar isn't full before |", text);
            } else if (!readNote(word)) {
                return false;
            }
        }
    }

    // Reads "(c4 e g)*3" at the beginning of the text, or "(c4 e g)*" that goes on until the lines before it end.
    bool readRepeat(std::string_view& text) {
        // Counts brackets, so that repeats may lie within repeats. If none closes this one, end
        // reaches the text's end, no "*" follows and it fails below.
        std::size_t end = 0;
        for (int open = 0; end < text.size(); end++) {
            open += text[end] == '(' ? 1 : text[end] == ')' ? -1 : 0;
            if (open == 0) break;
        }
        std::string_view inside = text.substr(1, end - 1);
        std::string_view after = text.substr(std::min(end + 1, text.size()));
        std::string_view times = nextWord(after);
        double count = 0;
        if (times == "*" && _end > 0) {
            // Plays whole rounds until the length of the earlier lines is reached, so the last may
            // run past it. A round that takes no time leaves _beat at before and ends the loop.
            for (double before = -1; _beat < _passage + _end - 1e-6 && _beat > before;) {
                before = _beat;
                if (!readNotes(inside)) return false;
            }
            text = after;
            return true;
        }
        if (!times.starts_with('*') || !readNumber(times.substr(1), count)) return fail("no ( )*2 around ", inside);
        // Octave and length carry over between rounds: in "(c4 e:2)*2" the second c lasts 2 beats.
        // A fraction in the count adds no round.
        for (double i = 1; i <= count; i++) {
            // Asked in each round as well, since brackets with nothing in them move neither _beat
            // nor _read by themselves.
            if (!goesOn() || !readNotes(inside)) return false;
        }
        text = after;
        return true;
    }

    bool goesOn() { return (_beat < mostBeats && ++_read < mostNotes) || fail(tooLong); }

    // Reads "c#5", "x", ".", "c4>c5" or "[c4 e g]", then "!" or "?" for a louder or softer note, then ":2" beats.
    bool readNote(std::string_view word) {
        std::string_view pitches = word;
        if (const std::size_t colon = word.find(':'); colon != word.npos) {
            if (!readNumber(word.substr(colon + 1), _length) || _length <= 0) return fail("no length: ", word);
            pitches = word.substr(0, colon);
        }
        float loudness = 0.75F;
        if (pitches.ends_with('!') || pitches.ends_with('?')) {
            loudness = pitches.ends_with('!') ? 1 : 0.5F;
            pitches.remove_suffix(1);
        }
        if (pitches.starts_with('[')) {
            if (!pitches.ends_with(']')) return fail("no chord: ", word);
            pitches = pitches.substr(1, pitches.size() - 2);
        }
        for (std::string_view pitch = nextWord(pitches); !pitch.empty(); pitch = nextWord(pitches)) {
            if (pitch == ".") continue;
            Score::Note note{_instrument, _beat, _length, 0, 0, loudness, loudness};
            const std::size_t glide = pitch.find('>');
            if (!readPitch(pitch.substr(0, glide), note.pitch)) return fail("no note: ", word);
            note.lastPitch = note.pitch;
            if (glide != pitch.npos && !readPitch(pitch.substr(glide + 1), note.lastPitch))
                return fail("no note: ", word);
            _score.notes.push_back(note);
        }
        _beat += _length;
        return goesOn();
    }

    bool readPitch(std::string_view text, float& pitch) {
        if (text == "x") {
            pitch = _instrument->ownPitch;
            return true;
        }
        if (!text.empty() && text[0] >= '1' && text[0] <= '9') return readStep(text, pitch);
        constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7};  // a to g above the c below them
        if (text.empty() || text[0] < 'a' || text[0] > 'g') return false;
        int step = steps[text[0] - 'a'];
        text.remove_prefix(1);
        // The letter is gone before an accidental is looked for, so "bb" is b with a flat.
        if (text.starts_with('#') || text.starts_with('b')) {
            step += text[0] == '#' ? 1 : -1;
            text.remove_prefix(1);
        }
        if (text.size() == 1 && text[0] >= '0' && text[0] <= '9') {
            // In "c4>c5" this leaves 5 for the notes that follow.
            _octave = text[0] - '0';
        } else if (!text.empty()) {
            return false;
        }
        // c4 gives 12 * 5 + 0 = 60, a4 gives 69 and c#5 gives 73.
        pitch = static_cast<float>(12 * (_octave + 1) + step);
        return true;
    }

    struct Chord {
        double start;  // from the beginning of its passage
        std::vector<float> pitches;
    };
    using Lines = std::vector<std::pair<int, std::string_view>>;  // with their numbers

    Score& _score;
    std::map<const Instrument*, Seat> _seats;
    std::map<std::string, Lines, std::less<>> _passages;
    Lines* _named = nullptr;  // the passage that is being written
    int _line = 0;
    std::string _error;
    double _bar = 4;
    double _swing = 0.5;
    double _passage = 0;  // the beat at which the lines that sound together begin
    double _end = 0;      // how long they last, as far as they are read
    std::vector<Chord> _chords;
    double _chordsEnd = 0;
    int _read = 0;  // notes, as often as they are repeated

    // Of the line being read. Octave and length hold until others are written.
    const Instrument* _instrument = nullptr;
    double _beat = 0;
    double _length = 1;
    int _octave = 4;
};

}  // namespace

std::string readScore(std::string_view text, Score& score) {
    return ScoreReader(score).read(text);
}

}  // namespace engine
