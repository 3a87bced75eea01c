#include "net/storage/player_pref_manager.h"

namespace Kelmo {

DESCRIBE(PlayerPrefManager, constructor<T, Ref<Preferences>>(), singleton())

bool PlayerPrefManager::CheckShouldOnBoardAndSetKey(const std::string& key) {
    logger.Debug("Does{0} have key={1}", HasKey(key) ? "" : "n't", key);
    if (HasKey(key)) return CheckShouldOnBoard(key);
    preferences->Set(key, 1);
    return true;
}

bool PlayerPrefManager::DeleteOldKeyIfContains(const std::string& key) {
    if (!HasKey(key)) return false;
    preferences->Remove(key);
    return true;
}

// Earlier versions did not note whose address it was.
bool PlayerPrefManager::HasAddressOfGuest(const std::string& id) const {
    return HasKey(KEY_GUEST_EMAIL) && preferences->Text(KEY_GUEST_ID, id) == id;
}

bool PlayerPrefManager::CatapultCheckShouldOnBoardAndSetKey(const std::string& displayType) {
    constexpr const char* key = "user_catapult_onboarding_{0}_{1}";
    DeleteOldKeyIfContains(FormatText(key, displayType, UserId()));
    return CheckShouldOnBoardAndSetKey(FormatText(key, UserId(), displayType));
}

bool PlayerPrefManager::ThreeWayQCheckShouldOnBoardAndSetKey(int levelId) {
    DeleteOldKeyIfContains("user_boarding_" + UserId());
    DeleteOldKeyIfContains("user_3wayq_onboarding_" + UserId());
    return CheckShouldOnBoardAndSetKey(FormatText("user_3wayq_onboarding_2017_{0}_{1}", UserId(), levelId));
}

bool PlayerPrefManager::ShouldShowGemToolTip() {
    const std::string key = "gem_tool_tip_" + UserId();
    if (HasKey(key)) return true;
    SetKeyValue(key, "first_time");
    return false;
}

int PlayerPrefManager::VeilCounter() {
    const std::string key = "veil_counter_" + UserId();
    const int count = preferences->Int(key);
    preferences->Set(key, count + 1);
    return count;
}

}  // namespace Kelmo
