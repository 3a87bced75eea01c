#include "backend/missions/questions.h"

#include "backend/speech/speech.h"
#include "engine/objects/unicode.h"

namespace Backend {

static void StaySilent(Json& part) {
    part.erase("say");
    part.erase("language");
}

static void Say(Visit& visit, Json& part, const char* text, const char* address) {
    const std::string words = part.value("say", part.value(text, ""));
    if (!words.empty()) part[address] = SpeechUrl(visit, words, part.value("language", ""));
    StaySilent(part);
}

static void ShowPicture(Visit& visit, Json& part) {
    if (part.contains("image_url")) part["image_url"] = visit.Picture(part["image_url"]);
}

static void ShowFilm(Visit& visit, Json& question) {
    if (!question.contains("video_url")) return;
    question["video_url"] = visit.request.address + "/art/" + question["video_url"].get<std::string>() + ".mp4";
}

static void Fill(Visit& visit, Json& media) {
    Say(visit, media, "text", "audio_url");
    ShowPicture(visit, media);
}

// Numbers that rise or fall stay as they are.
static bool AreInOrder(const Json& answers) {
    std::vector<int> numbers;
    for (const Json& answer : answers) {
        const std::string text = answer.at("answer");
        if (text.find_first_not_of("0123456789") != text.npos) return false;
        numbers.push_back(std::atoi(text.c_str()));
    }
    return std::ranges::is_sorted(numbers) || std::ranges::is_sorted(numbers, std::greater());
}

static bool MayMixAnswers(const Json& question) {
    const std::string type = question.at("question_type");
    const bool isChoice = type.starts_with("select") || type.starts_with("multiselect");
    return isChoice && !question.value("keeps_order", false) && !AreInOrder(question.at("answers"));
}

// Nobody hears which forms of its answer count.
static bool IsTyped(const Json& question) {
    return question["question_type"] == "open" || question["question_type"] == "openreading";
}

static void AddOtherForms(Json& answers, const Units& units) {
    for (const std::string& form : units.OtherForms(answers))
        answers.push_back({{"answer", form}, {"is_correct", true}});
}

// He comforts after a mistake, and cheers for a dictated word.
static bool HasKelmoOfItsOwn(const Json& question) {
    return question.value("did_you_know_show_status", "") == "incorrect" || question["question_type"] == "dictation";
}

Json MakeQuestion(Visit& visit, Json question, const std::string& id) {
    question.erase("check");
    if (MayMixAnswers(question)) question[mixesAnswers] = true;
    question.erase("keeps_order");
    question["id"] = id;
    question["answer_type"] = question["question_type"];
    question["avatar_visible"] = !HasKelmoOfItsOwn(question);
    if (!question.contains("layout_v2")) question["layout_v2"] = question["question_type"] == "select";
    Say(visit, question, "question", "audio_url");
    ShowPicture(visit, question);
    ShowFilm(visit, question);
    if (question.contains("did_you_know")) {
        const std::string fact = question["did_you_know"];
        question["did_you_know_audio_url"] = SpeechUrl(visit, question.value("did_you_know_say", fact));
        question.erase("did_you_know_say");
    }
    if (IsTyped(question)) AddOtherForms(question["answers"], visit.school->units);
    for (int number = 0; Json& answer : question["answers"]) {
        answer["id"] = id + "/" + std::to_string(++number);
        IsTyped(question) ? StaySilent(answer) : Say(visit, answer, "answer", "audio_url");
        ShowPicture(visit, answer);
        if (answer.contains("violated_spelling_rule"))
            Say(visit, answer["violated_spelling_rule"], "description", "audio_url");
    }
    if (question.contains("question_medias"))
        for (Json& media : question["question_medias"]) Fill(visit, media);
    if (question.contains("matching_pairs"))
        for (Json& pair : question["matching_pairs"])
            for (const char* half : {"first_media", "second_media"}) Fill(visit, pair[half]);
    visit.Announce(QuestionMade{question});
    return question;
}

static std::u32string LettersOf(std::string_view text) {
    std::u32string letters = Engine::CharactersOf(text);
    std::erase_if(letters, [](char32_t character) { return !Engine::IsLetter(character); });
    return letters;
}

// The app takes "haus." for "Haus", but a noun's capital belongs to its spelling. Where "60" is right, "60 minuten" is,
// too; and one capital too many does no harm.
static bool LacksCapital(const TextMap& answer, Json answers, const Units& units) {
    const std::string* const typed = answer.Find("answer");
    if (!typed) return false;
    const auto isSmall = [](const Json& form) {
        const std::string right = form.at("answer");
        return right == Engine::ToLower(right);
    };
    if (std::ranges::any_of(answers, isSmall)) return false;
    AddOtherForms(answers, units);
    const auto isLargeEnough = [](char32_t letter, char32_t wanted) {
        return letter == wanted || letter == Engine::ToUpper(wanted);
    };
    return std::ranges::none_of(answers, [&](const Json& form) {
        const std::string right = form.at("answer");
        return std::ranges::equal(LettersOf(*typed), LettersOf(right), isLargeEnough);
    });
}

// One without feedback is reported as right, with the truth beside it; so is one that has been skipped.
bool IsTrulyRight(const TextMap& answer, const Json& question, const Units& units) {
    const auto has = [&](const char* key, std::string_view value) {
        const std::string* const found = answer.Find(key);
        return found && *found == value;
    };
    const bool isWrongUntold = question.value("no_feedback", false) &&
                               (has("extra_int_value1", "0") || LacksCapital(answer, question.at("answers"), units));
    return has("is_correct", "True") && !has("is_skipped", "True") && !isWrongUntold;
}

bool CanBeWrong(const Json& question) {
    constexpr std::string_view rightInTheEnd[] = {"dictation", "memory", "puzzle", "coloringpicture", "videoshow",
                                                  "story", "flashcards"};
    const auto leadsOn = [&](const char* key) {
        return std::ranges::count(rightInTheEnd, question.value(key, "")) > 0;
    };
    if (question.value("display_type", "") == "connect_dots") return true;  // a memory that can be lost
    return !leadsOn("question_type") && !leadsOn("display_type");
}

bool IsPlain(const Json& question) {
    constexpr std::string_view plain[] = {"select", "select_image_answer", "multiselect", "multiselect_image_answer",
                                          "open"};
    return std::ranges::count(plain, question.at("question_type").get<std::string>()) > 0;
}

}  // namespace Backend
