// tests [word ...]: runs the tests whose folder, file or name contains one of the words, or all of them.
#include <gtest/gtest.h>

#include <iostream>
#include <mutex>

// Takes what the program says, and shows it when a test fails.
class Listener : public testing::EmptyTestEventListener, std::streambuf {
public:
    ~Listener() override {
        std::cout.rdbuf(out);
        std::cerr.rdbuf(errors);
    }

private:
    void OnTestStart(const testing::TestInfo&) override {
        const std::lock_guard lock(mutex);
        said.clear();
    }
    void OnTestEnd(const testing::TestInfo& test) override {
        const std::lock_guard lock(mutex);
        if (test.result()->Failed()) std::fputs(said.c_str(), stdout);
    }

    int overflow(int letter) override {
        const char text = char(letter);
        xsputn(&text, 1);
        return letter;
    }
    std::streamsize xsputn(const char* text, std::streamsize length) override {
        const std::lock_guard lock(mutex);
        said.append(text, std::size_t(length));
        return length;
    }

    std::mutex mutex;  // the server that tests run speaks from threads of its own
    std::string said;
    std::streambuf *const out = std::cout.rdbuf(this), *const errors = std::cerr.rdbuf(this);
};

static std::string NamesWith(std::span<char*> words) {
    if (words.empty()) return "*";
    std::string names;
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    for (int s = 0; s < all.total_test_suite_count(); ++s) {
        const testing::TestSuite& suite = *all.GetTestSuite(s);
        for (int t = 0; t < suite.total_test_count(); ++t) {
            const testing::TestInfo& test = *suite.GetTestInfo(t);
            const std::string name = std::string(suite.name()) + "." + test.name();
            const std::string place = std::string(test.file()).substr(sizeof(SOURCE_FOLDER)) + " " + name;
            const auto isIn = [&](const char* word) { return place.find(word) != std::string::npos; };
            if (std::ranges::any_of(words, isIn)) names += name + ":";
        }
    }
    return names.empty() ? "-*" : names;
}

#if __has_feature(address_sanitizer)
// Graphics drivers stay loaded: what they keep for their next window would count as lost without them.
extern "C" int dlclose(void*) noexcept { return 0; }
#endif

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    testing::GTEST_FLAG(filter) = NamesWith({arguments + 1, arguments + count});
    testing::UnitTest& all = *testing::UnitTest::GetInstance();
    auto* const listener = new Listener;
    all.listeners().Append(listener);
    const int result = RUN_ALL_TESTS();
    delete all.listeners().Release(listener);
    std::printf("%d passed, %d failed\n", all.successful_test_count(), all.failed_test_count());
    return all.test_to_run_count() == 0 ? 1 : result;
}
