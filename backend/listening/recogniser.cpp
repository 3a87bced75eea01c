#include "backend/listening/recogniser.h"

#include "backend/listening/voice_activity.h"
#include "engine/files/files.h"

#include <pocketsphinx.h>
#include <sphinxbase/err.h>
#include <sphinxbase/jsgf.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <mutex>
#include <random>
#include <set>
#include <sstream>

namespace Backend {

namespace {

class Decoder {
public:
    explicit Decoder(const std::filesystem::path& model);

    void ListenFor(const std::vector<std::string>& phrases);
    std::optional<Recognised> Decode(const std::vector<std::int16_t>& sound);

private:
    bool Learn(const std::string& word);
    bool UseGrammar(const std::string& text);

    std::unique_ptr<ps_decoder_t, int (*)(ps_decoder_t*)> decoder{nullptr, ps_free};
    std::string dictionary;  // lines of "word SOUNDS", and of "word(2) SOUNDS" for other ways to say it
    std::set<std::string> known;
    bool hasGrammar = false;
};

Decoder::Decoder(const std::filesystem::path& model)
    : dictionary(Engine::ReadFile(model / "cmudict-en-us.dict").value_or("")) {
    static std::mutex starting;  // the library sets global values while it starts
    const std::scoped_lock lock(starting);
    err_set_logfp(nullptr);
    const std::string sounds = model / "en-us";
    // The beams are wide, since a grammar this small leaves little to prune.
    cmd_ln_t* const settings = cmd_ln_init(nullptr, ps_args(), true, "-hmm", sounds.c_str(), "-bestpath", "no",
                                           "-remove_silence", "no", "-beam", "1e-80", "-wbeam", "1e-60", "-pbeam",
                                           "1e-80", "-cmn", "batch", nullptr);
    decoder.reset(ps_init(settings));
    cmd_ln_free_r(settings);
    if (!decoder || dictionary.empty()) throw std::runtime_error("there is no model of speech in " + model.string());
}

// Loading the whole dictionary would take longer than all the rest.
bool Decoder::Learn(const std::string& word) {
    if (known.contains(word)) return true;
    constexpr std::size_t nearby = 1000;  // between two ways to say "read" stands "read's"
    std::string entry = word;
    std::string_view lines = dictionary;
    for (int way = 2;; ++way) {
        const std::size_t found = lines.find('\n' + entry + ' ');
        if (found == lines.npos) return known.contains(word);
        lines = lines.substr(found + entry.size() + 2, nearby);
        const std::string sounds(lines.substr(0, lines.find('\n')));
        ps_add_word(decoder.get(), entry.c_str(), sounds.c_str(), false);
        known.insert(word);
        entry = word + "(" + std::to_string(way) + ")";
    }
}

// Only words of the dictionary reach the grammar.
void Decoder::ListenFor(const std::vector<std::string>& phrases) {
    std::string choices;
    for (const std::string& phrase : phrases) {
        std::istringstream words(PlainWords(phrase));
        bool canBeSaid = !words.view().empty();
        for (std::string word; canBeSaid && words >> word;) canBeSaid = Learn(word);
        if (canBeSaid) choices += (choices.empty() ? "" : " | ") + words.str();
    }
    hasGrammar = !choices.empty() && UseGrammar("#JSGF V1.0; grammar answers; public <answer> = " + choices + ";");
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
    return ps_set_fsg(decoder.get(), "answers", states.get()) == 0 && ps_set_search(decoder.get(), "answers") == 0;
}

std::optional<Recognised> Decoder::Decode(const std::vector<std::int16_t>& sound) {
    if (!hasGrammar) return std::nullopt;
    ps_start_utt(decoder.get());
    ps_process_raw(decoder.get(), sound.data(), sound.size(), false, true);
    ps_end_utt(decoder.get());
    int32 score = 0;
    const char* const words = ps_get_hyp(decoder.get(), &score);
    if (!words) return std::nullopt;
    constexpr double scoreUnit = 1 << 10;  // of the library's logarithms
    const double perFrame = logmath_log_to_ln(ps_get_logmath(decoder.get()), score) * scoreUnit;
    return Recognised{words, static_cast<float>(std::exp(perFrame / ps_get_n_frames(decoder.get()) / 10))};
}

// The model expects a pause at both ends, and has never met perfect silence.
std::vector<std::int16_t> WithPausesAndDither(std::span<const std::int16_t> speech) {
    constexpr std::size_t pause = samplesPerSecond * 3 / 10;
    std::vector<std::int16_t> sound(pause + speech.size() + pause);
    std::ranges::copy(speech, sound.begin() + pause);
    std::minstd_rand dither;
    for (std::int16_t& value : sound) value ^= dither() >> 8 & 3;
    return sound;
}

}  // namespace

std::string PlainWords(std::string_view phrase) {
    std::string words;
    for (const unsigned char letter : phrase) {
        if (std::isalnum(letter) || letter == '\'' || letter > 127)
            words += static_cast<char>(std::tolower(letter));
        else if (!words.empty() && words.back() != ' ')
            words += ' ';
    }
    if (words.ends_with(' ')) words.pop_back();
    return words;
}

std::optional<Recognised> Recognise(const std::filesystem::path& model, std::span<const std::int16_t> recording,
                                    const std::vector<std::string>& phrases) {
    const std::span<const std::int16_t> speech = FindSpeech(recording);
    if (speech.empty()) return std::nullopt;
    Decoder decoder(model);
    decoder.ListenFor(phrases);
    const std::optional<Recognised> heard = decoder.Decode(WithPausesAndDither(speech));
    if (!heard) return std::nullopt;
    const auto meant = std::ranges::find(phrases, heard->phrase, PlainWords);
    return meant != phrases.end() ? std::optional(Recognised{*meant, heard->confidence}) : std::nullopt;
}

}  // namespace Backend
