// How often the server takes what a child says for what it is. For each answer, build/bench.log has the numbers.
#include "backend/listening/listening_test.h"
#include "backend/school/catalogue.h"

#include <benchmark/benchmark.h>

#include <cstdio>

namespace Backend {
namespace {

constexpr const char* voices[] = {
    "en-us",          "en-us+f1",          "en-us+f2",       "en-us+f5",      "en-us+m1",      "en-us+m5",
    "en-us+Alicia",   "en-us+aunty",       "en-us+steph",    "en-us+shelby",  "en-us+michael", "en-us-nyc+f1",
    "en-gb",          "en-gb+f4",          "en-gb+m3",       "en-gb+belinda", "en-gb+boris",   "en-gb-x-rp+f3",
    "en-gb-scotland", "en-gb-x-gbclan+f2", "en-gb-x-gbcwmd", "en-029"};

// What is easily said in place of an answer in the same line.
const std::vector<std::vector<std::string>> alike{
    {"cow",   "sheep",  "duck",    "hedgehog", "frog", "pig",  "turtle", "butterfly",
     "owl",   "whale",  "hen",     "bee",      "dog",  "cat",  "horse",  "goat",
     "mouse", "rabbit", "chicken", "snail",    "bird", "fish", "spider", "monkey"},
    {"green", "red", "blue", "yellow", "brown", "the frog is red", "it is big"},
    {"five", "four", "six", "three", "ten", "six dots", "there are four"},
    {"hot", "cold", "big", "winter", "snow", "it is cold", "small"},
    {"Friday", "Wednesday", "Thursday", "Saturday", "Sunday", "tomorrow"},
    {"honey", "milk", "bread", "flowers", "a nest", "they make noise"},
    {"winter", "summer", "spring", "autumn", "snow", "in summer", "December"},
    {"April", "March", "June", "May", "July", "August"},
    {"a key", "a door", "a hammer", "a window", "a box", "my hands"},
    {"children", "child", "childs", "kids", "boys", "people"},
    {"Good morning!", "Good evening", "Good night", "Hello", "Thank you"},
    {"I like apples", "I like bananas", "I like cheese", "I have a dog", "I don't know"},
    {"The frog is green", "The frog is red", "The grass is green", "The dog is brown"},
    {"Where is my bike?", "Where is my ball?", "Where is my mother?", "This is my bed"},
    {"Happy birthday!", "Happy Christmas", "Good luck", "Happy new year"},
    {"The train is late", "The bus is late", "The train is red", "The plane is here"},
    {"I need an umbrella", "I need a coat", "I need a new bike", "It is raining"},
    {"Three little ducks", "Three little pigs", "Two little cats", "Four big ducks"},
    {"The weather is lovely", "The weather is cold", "The water is warm", "My mother is lovely"},
    {"Whales live in the ocean", "Fish live in the sea", "Birds live in the trees", "Whales are very big"}};

std::vector<std::string> MistakesFor(const std::vector<std::string>& answers) {
    const auto isAnswer = [&](const std::string& words) { return std::ranges::count(answers, words) > 0; };
    for (std::vector<std::string> words : alike) {
        if (std::ranges::count(words, answers.front()) == 0) continue;
        std::erase_if(words, isAnswer);
        return words;
    }
    throw std::runtime_error("What would be a mistake for " + answers.front() + "? Add it to the table.");
}

struct Tally {
    int said = 0, right = 0, wrong = 0, unclear = 0;

    void Add(const Json& verdict) {
        ++said;
        ++(verdict["all_responses"].empty() ? unclear : verdict["is_correct"] ? right : wrong);
    }
    void Add(const Tally& other) {
        said += other.said;
        right += other.right;
        wrong += other.wrong;
        unclear += other.unclear;
    }
};

class Children : public SpeakingChild {
public:
    Children() { spoken = SOURCE_FOLDER "/build/voices"; }  // to speak takes as long as to listen

    // Each voice answers each spoken question once rightly and once wrongly.
    void Answer(const School& school) {
        headers.Clear();
        LogIn(school.children[0]["username"], school.children[0]["password"]);
        for (const Subject& subject : school.subjects)
            for (const Mission& mission : subject.missions)
                for (std::size_t level = 0; level < mission.levels.size(); ++level)
                    if (std::ranges::any_of(mission.levels[level].questions, IsSpoken))
                        Play(mission.name + "/" + std::to_string(level + 1));
    }

    Tally right, wrong;

private:
    void TestBody() override {}

    static bool IsSpoken(const Json& question) { return question.value("question_type", "").ends_with("speech"); }

    void Play(const std::string& level) {
        headers.Clear();
        Start(level);
        for (const Json& question : session["questions"])
            if (IsSpoken(question)) Answer(question["stt"]);
    }

    void Answer(const Json& stt) {
        const std::vector<std::string> answers = stt["hints"], mistakes = MistakesFor(answers);
        std::vector<Engine::Samples> rightWords, wrongWords;
        for (const char* voice : voices) {
            rightWords.push_back(Spoken(answers.front(), voice));
            wrongWords.push_back(Spoken(mistakes[++mistakesMade % mistakes.size()], voice));
        }
        const Tally ofRight = Say(rightWords, stt), ofWrong = Say(wrongWords, stt);
        std::printf("%-26s of %d, %2d taken as wrong, %2d unclear; of others, %2d taken as right, %2d unclear\n",
                    answers.front().c_str(), ofRight.said, ofRight.wrong, ofRight.unclear, ofWrong.right,
                    ofWrong.unclear);
        right.Add(ofRight);
        wrong.Add(ofWrong);
    }

    Tally Say(const std::vector<Engine::Samples>& sounds, const Json& stt) {
        std::vector<Pending> uploads;
        for (const Engine::Samples& sound : sounds) uploads.push_back(BeginUpload(sound, stt, token));
        Tally tally;
        for (const Pending& upload : uploads) tally.Add(Json::parse(Await(upload).body));
        return tally;
    }

    std::size_t mistakesMade = 0;
};

// What is unclear is asked again, and costs no attempt.
void UnderstandSpokenAnswers(benchmark::State& state) {
    Children children;
    for (auto _ : state)
        for (const School& school : Kelmo::SchoolsOfTests()) children.Answer(school);
    const auto percent = [](int part, const Tally& all) { return 100.0 * part / all.said; };
    state.counters["%_of_right_words_taken_as_wrong"] = percent(children.right.wrong, children.right);
    state.counters["%_of_right_words_unclear"] = percent(children.right.unclear, children.right);
    state.counters["%_of_wrong_words_taken_as_right"] = percent(children.wrong.right, children.wrong);
    state.counters["%_of_wrong_words_unclear"] = percent(children.wrong.unclear, children.wrong);
}
BENCHMARK(UnderstandSpokenAnswers)->Unit(benchmark::kSecond)->UseRealTime()->Iterations(1);

}  // namespace
}  // namespace Backend
