#include "tools/link/test_manager.h"

#include "engine/objects/console.h"

namespace Kelmo::TDD {

TestCase::TestCase(IMessageSender& sender, std::string name, std::function<void()> run, int timeout, std::string delay,
                   int screenshot)
    : name(std::move(name)), timeout(timeout), delay(std::move(delay)), screenshot(screenshot), sender(&sender),
      run(std::move(run)) {
    sender.Send(
        {{"type", MessageTypes::TestCase_Add}, {"name", this->name}, {"timeout", timeout}, {"screenshot", screenshot}});
}

LogAssertion::LogAssertion(Ref<ITestManager> tm) : tm(std::move(tm)) {
    Console::written.Add(*this, [this](const ConsoleLine& line) {
        std::erase_if(messages, [&](const std::string& watched) { return line.text.find(watched) != line.text.npos; });
    });
}

void LogAssertion::AssertAllLogMessagesArrived() const { tm->Assert(messages.empty(), "All log messages received"); }

void LogAssertion::AssertNotArrived(const std::string& msg) const {
    tm->Assert(std::ranges::count(messages, msg) > 0, "Log messages not received");
}

}  // namespace Kelmo::TDD
