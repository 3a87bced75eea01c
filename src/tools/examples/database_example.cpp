#include "tools/examples/database_example.h"

#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "engine/time/moment.h"

namespace Kelmo::TDD {

DESCRIBE(ux_SQLiteExample,
    inject<&T::userLiteManager>(),
    child<&T::savedEntriesText>("lines"),
    child<&T::addRemoveLabel>("label"),
    action<&T::OnAddRemoveClicked>())

static constexpr const char *sampleCountry = "nl", *addedUser = "20";

static UserLite SampleUser(std::string id) {
    UserLite user{.user_id = std::move(id),
                  .country_id = sampleCountry,
                  .user_type = "student",
                  .parent_user_id = "1",
                  .display_name = "Test Account",
                  .grade = "grade 1",
                  .last_updated = FormatLocal(Now(), "%m/%d/%Y %H:%M:%S"),
                  .username = "testaccount"};
    user.SetExpiry(Now() + std::chrono::seconds(1000));
    return user;
}

void ux_SQLiteExample::UpdateView() {
    if (userLiteManager->QueryByCounty(sampleCountry).empty()) Populate();
    savedEntriesText->text = Listing();
    logger->Debug("{0}", savedEntriesText->text);
}

std::string ux_SQLiteExample::Listing() const {
    const std::vector<UserLite> rows = userLiteManager->QueryByCounty(sampleCountry);
    std::string users = FormatText("SavedUsers: Entries {0}\n", rows.size());
    for (const UserLite& row : rows) users += row.ToString() + "\n\n";
    return rows.empty() ? users + "UserLite table empty!" : users;
}

void ux_SQLiteExample::Populate() {
    const int count = 1 + Random::Below(4);
    logger->Debug("Populating table with {0} random users", count);
    for (int i = 0; i < count; ++i) {
        UserLite user = SampleUser(std::to_string(i));
        userLiteManager->Add(user);
    }
}

void ux_SQLiteExample::OnAddRemoveClicked() {
    const bool adds = addRemoveLabel->text == "add";
    adds ? AddUser() : RemoveUser();
    addRemoveLabel->text = adds ? "remove" : "add";
    UpdateView();
}

void ux_SQLiteExample::AddUser() {
    UserLite user = SampleUser(addedUser);
    logger->Debug("---------- Inserting user: {0}", user);
    userLiteManager->Add(user);
}

void ux_SQLiteExample::RemoveUser() {
    const std::optional<UserLite> user = userLiteManager->QueryByID(addedUser, sampleCountry);
    if (!user) return logger->Debug("---------- No user to delete!");
    logger->Debug("---------- Deleting user: {0}", *user);
    userLiteManager->Delete(*user);
}

}  // namespace Kelmo::TDD
