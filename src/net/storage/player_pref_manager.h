// What the app remembers to show only once, on this device or for one child.
#pragma once

#include "core/engine.h"
#include "core/smart_logger.h"
#include "engine/database/preferences.h"
#include "engine/objects/describe.h"

namespace Kelmo {

class PlayerPrefManager : public Object {
    DESCRIBED
public:
    static constexpr const char* KEY_GUEST_EMAIL = "guest_email";
    static constexpr const char* KEY_GUEST_NAME = "guest_name";
    static constexpr const char* KEY_GUEST_ID = "guest_id";
    static constexpr const char* KEY_CHILD_NAME = "ChildName";
    static constexpr const char* KEY_PUSH_NOTIFICATION = "user_push_notification";  // the user's answer
    static constexpr const char* KEY_PUSH_NOTIFICATION_EXPLANATION = "user_push_notification_explanation";
    static constexpr const char* KEY_GUIDED_DEMO = "guided_demo";                  // "done"
    static constexpr const char* KEY_GUIDED_DEMO_ENABLED = "guided_demo_enabled";  // "true"
    static constexpr const char* KEY_GEM_ANIMATION = "gem_animation";              // "YES"
    static constexpr const char* connectTheDotsKey = "connect_the_dots_first_time_modal";

    explicit PlayerPrefManager(const Ref<Preferences>& preferences) : preferences(preferences) {}

    bool CheckShouldOnBoardAndSetKey(const std::string& key);  // true the first time
    bool CheckShouldOnBoard(const std::string& key) const { return preferences->Int(key) == 0; }

    bool HasKey(const std::string& key) const { return preferences->Has(key); }
    void SetKeyValue(const std::string& key, const std::string& value) { preferences->Set(key, value); }
    std::string GetKeyStringValue(const std::string& key) const { return preferences->Text(key); }
    int GetKeyIntValue(const std::string& key) const { return preferences->Int(key, -1); }
    bool DeleteOldKeyIfContains(const std::string& key);  // whether it did

    bool IsExistGuestEmail() const { return HasKey(KEY_GUEST_EMAIL); }
    bool HasAddressOfGuest(const std::string& id) const;  // and not only that of an earlier guest
    bool IsGuidedDemoDone() const { return HasKey(KEY_GUIDED_DEMO); }

    // For the child that is logged in.
    bool CatapultCheckShouldOnBoardAndSetKey(const std::string& displayType);
    bool ThreeWayQCheckShouldOnBoardAndSetKey(int levelId);
    bool HasRunnerMoveWorked(const std::string& move) const { return HasKey(RunnerMoveKey(move)); }
    void RememberRunnerMove(const std::string& move) { preferences->Set(RunnerMoveKey(move), 1); }
    bool ShouldShowGemToolTip();  // from the second time on
    int VeilCounter();            // how often it was asked before

private:
    std::string RunnerMoveKey(const std::string& move) const { return "runner_move_" + UserId() + "_" + move; }
    std::string UserId() const { return preferences->Text("current_user_id", "123"); }

    SmartLogger& logger = SmartLogger::GetLogger<PlayerPrefManager>();
    const Ref<Preferences> preferences;
};

}  // namespace Kelmo
