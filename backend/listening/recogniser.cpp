#include "backend/listening/recogniser.h"

#include "backend/listening/pronunciation.h"
#include "backend/listening/voice_activity.h"

#include <pocketsphinx.h>
#include <sphinxbase/err.h>
#include <sphinxbase/jsgf.h>

#include <algorithm>
#include <cmath>
#include <limits>
#include <memory>
#include <mutex>
#include <numeric>
#include <random>
#include <set>
#include <sstream>

namespace Backend {

namespace {

// Fits are natural logarithms for a frame of 10 ms, of how likely the sound is. At 0, each frame is the best there is.
struct Match {
    std::string phrase;
    double fit = -std::numeric_limits<double>::infinity();
    int times = 1;  // that the phrase was said in a row
};

// Any row of sounds fits better than the words that were said: by up to this much in a second, and less on the average
// of a longer time. Whoever says the same words again speaks for longer, but that counts only in part: or "no no no"
// would pass for "turtle".
constexpr double anySoundsAreAhead = 2.2;

// An answer that is this little behind may still have been said.
constexpr double doubt = 0.8;

// An answer that is this far behind at one speed does not win at the other either. One without any fit still may: it
// was too fast for the model.
constexpr double hopeless = 2;

// What shares more of its sounds with an answer would often win when that is said.
constexpr double likenessOfOthers = 0.25;

// A question that names a word this much like its answer is about the difference: "One child, two …?"
constexpr double likenessOfTwins = 0.4;

// The model has only met grown-ups. A small child's mouth is up to a third smaller, and sounds like theirs when it is
// played slower. So an answer is right that fits at one of these speeds, and wrong only if it fits at none.
constexpr double slowdowns[] = {1, 1.25};

// No answer takes longer, and a child would wait for its verdict for seconds.
constexpr std::size_t longestSpeech = 10 * samplesPerSecond;

constexpr const char* allSounds =
    "AA AE AH AO AW AY B CH D DH EH ER EY F G HH IH IY JH K L M N NG OW OY P R S SH T TH UH UW V W Y Z ZH";

class Decoder {
public:
    Decoder(const std::filesystem::path& model, Pronunciations&);

    Match BestOf(const std::vector<std::string>& phrases, const std::vector<std::int16_t>& sound);
    Match AnySounds(const std::vector<std::int16_t>& sound);

private:
    void Learn(const std::string& name, const std::vector<std::string>& ways);
    bool UseGrammar(const std::string& text);
    Match Decode(const std::string& choices, const std::vector<std::int16_t>& sound);

    std::unique_ptr<ps_decoder_t, int (*)(ps_decoder_t*)> decoder{nullptr, ps_free};
    Pronunciations& pronunciations;
    std::set<std::string> known;
};

Decoder::Decoder(const std::filesystem::path& model, Pronunciations& pronunciations) : pronunciations(pronunciations) {
    static std::mutex starting;  // the library sets global values while it starts
    const std::scoped_lock lock(starting);
    err_set_logfp(nullptr);
    const std::string sounds = model / "en-us";
    // The beams are wide, since a grammar this small leaves little to prune. All sounds of the model are compared with
    // each frame, also those that a grammar lacks: only so can the fits of several grammars be compared.
    cmd_ln_t* const settings = cmd_ln_init(nullptr, ps_args(), true, "-hmm", sounds.c_str(), "-bestpath", "no",
                                           "-remove_silence", "no", "-beam", "1e-80", "-wbeam", "1e-60", "-pbeam",
                                           "1e-80", "-compallsen", "yes", "-topn", "2", nullptr);
    decoder.reset(ps_init(settings));
    cmd_ln_free_r(settings);
    if (!decoder) throw std::runtime_error("there is no model of speech in " + model.string());
}

void Decoder::Learn(const std::string& name, const std::vector<std::string>& ways) {
    if (!known.insert(name).second) return;
    for (int number = 1; const std::string& sounds : ways) {
        const std::string entry = number == 1 ? name : name + "(" + std::to_string(number) + ")";
        ps_add_word(decoder.get(), entry.c_str(), sounds.c_str(), false);
        ++number;
    }
}

// Three for "five" in "five five five", and none when there is anything else.
int TimesSaid(const std::string& phrase, const std::string& words) {
    const std::string once = PlainWords(phrase) + ' ';
    std::string row = once;
    while (row.size() <= words.size()) row += once;
    return row == words + ' ' ? int(row.size() / once.size()) : 0;
}

// Only words of the dictionary reach the grammar. A child that waits for its verdict may say the phrase again; but with
// just "(butterfly)+" as a choice, "butter" would pass for it.
Match Decoder::BestOf(const std::vector<std::string>& phrases, const std::vector<std::int16_t>& sound) {
    std::string choices;
    for (const std::string& phrase : phrases) {
        if (!pronunciations.CanBeSaid(phrase)) continue;
        std::istringstream words(PlainWords(phrase));
        for (std::string word; words >> word;) Learn(word, pronunciations.Of(word));
        const std::string once = words.str();
        choices += (choices.empty() ? "" : " | ") + once + " | " + once + " (" + once + ")+";
    }
    Match best = Decode(choices, sound);
    for (const std::string& phrase : phrases)
        if (const int times = TimesSaid(phrase, best.phrase)) return {phrase, best.fit, times};
    return best;
}

Match Decoder::AnySounds(const std::vector<std::int16_t>& sound) {
    std::istringstream all(allSounds);
    std::string choices;
    for (std::string name; all >> name; choices += (choices.empty() ? "" : " | ") + name) Learn(name, {name});
    return Decode("(" + choices + ")+", sound);
}

// The library's own function for this never frees what it has parsed.
bool Decoder::UseGrammar(const std::string& text) {
    const std::unique_ptr<jsgf_t, void (*)(jsgf_t*)> grammar(jsgf_parse_string(text.c_str(), nullptr),
                                                             jsgf_grammar_free);
    if (!grammar) return false;
    const float weight = cmd_ln_float32_r(ps_get_config(decoder.get()), "-lw");
    const std::unique_ptr<fsg_model_t, int (*)(fsg_model_t*)> states(
        jsgf_build_fsg(grammar.get(), jsgf_get_public_rule(grammar.get()), ps_get_logmath(decoder.get()), weight),
        fsg_model_free);
    return ps_set_fsg(decoder.get(), "choices", states.get()) == 0 && ps_set_search(decoder.get(), "choices") == 0;
}

Match Decoder::Decode(const std::string& choices, const std::vector<std::int16_t>& sound) {
    if (choices.empty() || !UseGrammar("#JSGF V1.0; grammar choices; public <choice> = " + choices + ";")) return {};
    ps_start_utt(decoder.get());
    ps_process_raw(decoder.get(), sound.data(), sound.size(), false, true);
    ps_end_utt(decoder.get());
    int32 score = 0;
    const char* const words = ps_get_hyp(decoder.get(), &score);
    if (!words) return {};
    constexpr double scoreUnit = 1 << 10;  // of the library's logarithms
    const double likelihood = logmath_log_to_ln(ps_get_logmath(decoder.get()), score) * scoreUnit;
    return {words, likelihood / ps_get_n_frames(decoder.get())};
}

std::vector<std::int16_t> Slower(std::span<const std::int16_t> speech, double slowdown) {
    std::vector<std::int16_t> slower(std::size_t((speech.size() - 1) * slowdown));
    for (std::size_t i = 0; i < slower.size(); ++i) {
        const double at = i / slowdown;
        const std::int16_t* const before = &speech[std::size_t(at)];
        slower[i] = static_cast<std::int16_t>(std::lerp(before[0], before[1], at - std::floor(at)));
    }
    return slower;
}

// The model expects a pause at both ends, and has never met perfect silence: beside that, the quiet sounds of a word
// pass for a pause. So all is heard in a room that murmurs, at a hundredth of the voice.
std::vector<std::int16_t> InARoom(std::span<const std::int16_t> speech) {
    constexpr std::size_t pause = samplesPerSecond / 5;
    const auto addSquare = [](double sum, double value) { return sum + value * value; };
    const double loudness = std::sqrt(std::accumulate(speech.begin(), speech.end(), 0.0, addSquare) / speech.size());
    std::minstd_rand chance;
    std::normal_distribution<double> hiss(0, loudness / 100);
    double murmur = 0;
    std::vector<std::int16_t> sound(pause + speech.size() + pause);
    std::ranges::copy(speech, sound.begin() + pause);
    for (std::int16_t& value : sound) {
        murmur = 0.8 * murmur + hiss(chance);
        value = static_cast<std::int16_t>(std::clamp(value + murmur, -32768.0, 32767.0));
    }
    return sound;
}

std::vector<std::string> RivalsOf(const Expected& expected, Pronunciations& pronunciations) {
    std::vector<std::string> rivals;
    const auto likeness = [&](const std::string& phrase) {
        double most = 0;
        for (const std::string& answer : expected.answers)
            most = std::max(most, pronunciations.Likeness(phrase, answer));
        return most;
    };
    for (const std::string& phrase : expected.others)
        if (likeness(phrase) < likenessOfOthers) rivals.push_back(phrase);
    std::istringstream words(PlainWords(expected.question));
    for (std::string word; words >> word;)
        if (const double with = likeness(word); with >= likenessOfTwins && with < 1) rivals.push_back(word);
    return rivals;
}

// Then it holds something else, such as another voice or a laugh, and an answer may be among it.
bool IsLongerThanAnswers(std::span<const std::int16_t> speech, const Expected& expected) {
    constexpr double pauses = 0.9, letter = 0.08;  // in seconds, for somebody who speaks slowly
    const std::size_t letters = std::ranges::max(expected.answers, {}, &std::string::size).size();
    return double(speech.size()) / samplesPerSecond > pauses + letter * letters;
}

Recognised Named(const Match& match) { return {match.phrase, static_cast<float>(std::exp(match.fit / 10))}; }

}  // namespace

std::optional<Recognised> Recognise(const std::filesystem::path& model, std::span<const std::int16_t> recording,
                                    const Expected& expected) {
    const std::span<const std::int16_t> speech = FindSpeech(recording);
    if (speech.empty() || speech.size() > longestSpeech) return std::nullopt;
    Pronunciations pronunciations(model / "cmudict-en-us.dict");
    const auto canBeSaid = [&](const std::string& phrase) { return pronunciations.CanBeSaid(phrase); };
    if (std::ranges::none_of(expected.answers, canBeSaid)) return std::nullopt;
    Decoder decoder(model, pronunciations);
    const std::vector<std::string> rivals = RivalsOf(expected, pronunciations);
    Match other;
    bool mayBeRight = false;
    for (const double slowdown : slowdowns) {
        const std::vector<std::int16_t> sound = InARoom(Slower(speech, slowdown));
        const Match answer = decoder.BestOf(expected.answers, sound);
        const Match rival = decoder.BestOf(rivals, sound);
        const double seconds = double(sound.size()) / samplesPerSecond;
        const double once = seconds / std::sqrt(answer.times);
        const double anything = decoder.AnySounds(sound).fit - anySoundsAreAhead / std::sqrt(once);
        const double strongest = std::max(rival.fit, anything);
        if (answer.fit > strongest) return Named(answer);
        mayBeRight |= answer.fit >= strongest - doubt;
        if (rival.fit > other.fit) other = rival;
        if (std::isfinite(answer.fit) && answer.fit < strongest - hopeless) break;
    }
    if (mayBeRight || other.phrase.empty() || IsLongerThanAnswers(speech, expected)) return std::nullopt;
    return Named(other);
}

}  // namespace Backend
