/*
 * Answers the calls of the HUD with log lines and passes the outcome on through Abort, Done and
 * Retry. IScreenHUDMock decides as soon as it is called, while ScreenHUDMock only logs an error
 * and leaves the rest to RetryOperations or AbortOperations.
 */
#include "tools/mocks/hud_mocks.h"

namespace Kelmo::TDD {

DESCRIBE(IScreenHUDMock, constructor<T, Ref<Bus>>())
DESCRIBE(IScreenHUDMockModule, singletonModule(), providesSingleton<&T::provideScreenHUD>())
DESCRIBE(ScreenHUDMock)

void IScreenHUDMock::ChangeToErrored(int, const Json&) {
    logger.Debug("-------- ChangeToErrored");
    Abort();
}

void IScreenHUDMock::ShowError(const std::string& message, const std::string& first_command,
                               const std::string& second_command) {
    logger.Debug("--------- ShowError: {0}", message);
    // The first command goes out before the second, and an empty one is skipped: "a" and ""
    // publish just "a".
    for (const std::string& command : {first_command, second_command})
        if (!command.empty()) bus->Publish(command);
}

void IScreenHUDMock::ChangeToProgress() { logger.Debug("-------- ChangeToProgress"); }

void IScreenHUDMock::ChangeToDone() {
    logger.Debug("-------- ChangeToDone");
    Done();
}

void IScreenHUDMock::OnRetry() {
    ChangeToProgress();
    Retry();
}

void ScreenHUDMock::ShowError(const std::string& message, const std::string&, const std::string&) {
    logger.Debug("ShowError: {0}", message);
}

void ScreenHUDMock::RetryOperations() {
    logger.Debug("Retry operations");
    Retry();
}

void ScreenHUDMock::AbortOperations() {
    logger.Debug("Abort operations");
    Abort();
}

}  // namespace Kelmo::TDD
