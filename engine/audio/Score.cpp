#include "engine/audio/Score.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <map>

namespace engine {
namespace {

constexpr double longestSound = 600;  // beats

// Cuts the next word off the text; empty at its end.
std::string_view nextWord(std::string_view& text) {
    text.remove_prefix(std::min(text.find_first_not_of(" \t"), text.size()));
    std::string_view word = text.substr(0, text.find_first_of(" \t"));
    text.remove_prefix(word.size());
    return word;
}

// Reads "3", "0.75" or "3/4".
bool readNumber(std::string_view text, double& number) {
    const char* end = text.data() + text.size();
    auto [at, error] = std::from_chars(text.data(), end, number);
    if (error != std::errc()) return false;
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
        for (int number = 1; !text.empty(); number++) {
            std::string_view line = text.substr(0, text.find('\n'));
            text.remove_prefix(std::min(line.size() + 1, text.size()));
            if (!readLine(line)) return "line " + std::to_string(number) + ": " + _error;
        }
        return _score.beats > 0 ? "" : "no note is written";
    }

private:
    bool fail(std::string_view what, std::string_view which = {}) {
        _error = std::string(what) + std::string(which);
        return false;
    }

    bool readLine(std::string_view line) {
        if (line.starts_with('#')) return true;
        line = line.substr(0, line.find(" #"));
        std::string_view rest = line;
        if (nextWord(rest).empty()) {  // the next lines follow when all above have ended
            _passage = _score.beats;
            return true;
        }
        const std::size_t colon = line.find(':');
        return colon == line.npos ? readSetting(line) : readPart(line.substr(0, colon), line.substr(colon + 1));
    }

    bool readSetting(std::string_view line) {
        std::string_view rest = line;
        std::string_view name = nextWord(rest);
        if (const Instrument* instrument = Instrument::find(name)) return readSeat(rest, _seats[instrument]);
        double value = 1;
        std::string_view number = nextWord(rest);
        if (name != "loop" && !readNumber(number, value)) return fail("a number should follow ", name);
        if (name == "loop") {
            _score.loop = true;
        } else if (name == "tempo" && value >= 10) {
            _score.tempo = value;
        } else if (name == "bar" && value > 0) {
            _bar = value;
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
        _instrument = Instrument::find(name);
        if (!_instrument) return fail("there is no instrument called ", name);
        Seat seat = _seats[_instrument];
        if (!readSeat(head, seat)) return false;

        _beat = _passage;
        _length = 1;
        _octave = 4;
        const std::size_t first = _score.notes.size();
        if (!readNotes(notes)) return false;
        for (std::size_t i = first; i < _score.notes.size(); i++) {
            Score::Note& note = _score.notes[i];
            const double t = (note.start - _passage) / (_beat - _passage);
            note.loudness *= static_cast<float>(seat.loudness + t * (seat.lastLoudness - seat.loudness));
            note.place = static_cast<float>(std::clamp(seat.place, -1.0, 1.0));
        }
        _score.beats = std::max(_score.beats, _beat);
        return true;
    }

    bool readNotes(std::string_view text) {
        while (true) {
            text.remove_prefix(std::min(text.find_first_not_of(" \t"), text.size()));
            if (text.empty()) return true;
            if (text[0] == '(') {
                if (!readRepeat(text)) return false;
                continue;
            }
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

    // Reads "(c4 e g)*3" at the beginning of the text.
    bool readRepeat(std::string_view& text) {
        std::size_t end = 0;
        for (int open = 0; end < text.size(); end++) {
            open += text[end] == '(' ? 1 : text[end] == ')' ? -1 : 0;
            if (open == 0) break;
        }
        std::string_view inside = text.substr(1, end - 1);
        std::string_view after = text.substr(std::min(end + 1, text.size()));
        std::string_view times = nextWord(after);
        double count = 0;
        if (!times.starts_with('*') || !readNumber(times.substr(1), count)) return fail("no ( )*2 around ", inside);
        for (int i = 0; i < static_cast<int>(count); i++) {
            if (!readNotes(inside)) return false;
        }
        text = after;
        return true;
    }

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
            Score::Note note{_instrument, _beat, _length, 0, 0, loudness, 0};
            const std::size_t glide = pitch.find('>');
            if (!readPitch(pitch.substr(0, glide), note.pitch)) return fail("no note: ", word);
            note.lastPitch = note.pitch;
            if (glide != pitch.npos && !readPitch(pitch.substr(glide + 1), note.lastPitch))
                return fail("no note: ", word);
            _score.notes.push_back(note);
        }
        _beat += _length;
        return _beat < longestSound || fail("it lasts too long");
    }

    bool readPitch(std::string_view text, float& pitch) {
        if (text == "x") {
            pitch = _instrument->ownPitch;
            return true;
        }
        constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7};  // a to g above the c below them
        if (text.empty() || text[0] < 'a' || text[0] > 'g') return false;
        int step = steps[text[0] - 'a'];
        text.remove_prefix(1);
        if (text.starts_with('#') || text.starts_with('b')) {
            step += text[0] == '#' ? 1 : -1;
            text.remove_prefix(1);
        }
        if (text.size() == 1 && text[0] >= '0' && text[0] <= '9') {
            _octave = text[0] - '0';
        } else if (!text.empty()) {
            return false;
        }
        pitch = static_cast<float>(12 * (_octave + 1) + step);
        return true;
    }

    Score& _score;
    std::map<const Instrument*, Seat> _seats;
    std::string _error;
    double _bar = 4;
    double _passage = 0;  // the beat at which the lines that sound together begin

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
