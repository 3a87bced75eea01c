// What test code sees of the link to the test server.
#pragma once

#include "core/engine.h"
#include "engine/objects/event.h"
#include "engine/objects/json.h"

#include <functional>
#include <string>
#include <vector>

namespace Kelmo::TDD {

// The "type" of each message.
namespace MessageTypes {
inline constexpr const char* TestSuite_Added = "TestSuite_Added";
inline constexpr const char* TestSuite_Count = "TestSuite_Count";
inline constexpr const char* TestSuite_Selected = "TestSuite_Selected";
inline constexpr const char* TestSuite_AllDone = "TestSuite_AllDone";
inline constexpr const char* TestCase_Add = "TestCase_Add";
inline constexpr const char* TestCase_Selected = "TestCase_Selected";
inline constexpr const char* TestCase_Assert = "TestCase_Assert";
inline constexpr const char* TestCase_Ended = "TestCase_Ended";
inline constexpr const char* TestCase_Exception = "TestCase_Exception";
}  // namespace MessageTypes

class IMessageSender {
public:
    virtual ~IMessageSender() = default;
    virtual void Send(const Json& msg) = 0;

    template <class... Values>
    void Assert(bool success, std::string_view msg, const Values&... args) {
        Send({{"type", MessageTypes::TestCase_Assert}, {"success", success}, {"msg", FormatText(msg, args...)}});
    }
};

class ITestManager : public IMessageSender {
public:
    virtual bool CreateScreenshot() const = 0;       // where there is no reference
    virtual bool OverrideScreenshots() const = 0;    // where the comparison fails
    virtual float ScreenshotAcceptance() const = 0;  // the share of pixels that has to match

    virtual void Clear() = 0;
    virtual bool HasTestCases() const = 0;
    // The first one runs at once.
    virtual void CreateTestCase(std::string name, std::function<void()> run, int timeout, std::string delay,
                                int screenshot) = 0;
    virtual void TestCaseEnded() = 0;
};

class ITestSuiteRunner {
public:
    virtual ~ITestSuiteRunner() = default;

    Event<> End;  // of the last case of an automatic run
};

class TestCase {
public:
    TestCase(IMessageSender&, std::string name, std::function<void()> run, int timeout, std::string delay,
             int screenshot);

    void Run() const { run(); }
    template <class... Values>
    void Assert(bool success, std::string_view msg, const Values&... args) const {
        sender->Assert(success, msg, args...);
    }
    void Ended() const { sender->Send({{"type", MessageTypes::TestCase_Ended}}); }

    std::string name;
    int timeout;
    std::string delay;
    int screenshot;

private:
    IMessageSender* sender;
    std::function<void()> run;
};

// Watches the console for texts, for as long as it lives.
class LogAssertion : public RefTarget {
public:
    explicit LogAssertion(Ref<ITestManager>);

    void Expect(std::string msg) { messages.push_back(std::move(msg)); }
    void NotExpect(std::string msg) { messages.push_back(std::move(msg)); }
    void AssertAllLogMessagesArrived() const;
    void AssertNotArrived(const std::string& msg) const;

private:
    const Ref<ITestManager> tm;
    std::vector<std::string> messages;  // that have not come yet
};

}  // namespace Kelmo::TDD
