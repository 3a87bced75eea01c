#include "account/users/user_lite_manager.h"
#include "core/signals/workflow_signals.h"

namespace Kelmo {

DESCRIBE(UserLiteManager, singleton(), constructor<T, Ref<Database>, Ref<CryptographyManager>, Ref<Bus>>())

UserLiteManager::UserLiteManager(Ref<Database> connection, Ref<CryptographyManager> cryptography, Ref<Bus> bus)
    : connection(std::move(connection)), cryptography(std::move(cryptography)), bus(std::move(bus)) {}

int UserLiteManager::Add(UserLite& row) {
    logger.Info("Adding user: '{0} to UserLite database", row);
    return Write(row, "User Add Exception: {0}");
}

int UserLiteManager::Update(UserLite& row) {
    logger.Info("Updating user: '{0} in UserLite database", row);
    return Write(row, "User Update Exception: \"{0}\"");
}

int UserLiteManager::Write(UserLite& row, const char* failure) try {
    const Secrets secrets = Encrypt(row);
    const Database::Value id = row.id ? Database::Value(std::int64_t(row.id)) : nullptr;  // null: the table chooses one
    connection->Run(
        "INSERT OR REPLACE INTO UserLite (id, user_id, country_id, user_type, parent_user_id, "
        "is_guest_account, avatar_url, avatar_3d_name, display_name, grade, refresh_token, access_token, "
        "expires_at, last_updated, secure, username) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)",
        {id, row.user_id, row.country_id, row.user_type, row.parent_user_id, row.is_guest_account, row.avatar_url,
         row.avatar_3d_name, row.display_name, row.grade, secrets.refresh, secrets.access, row.expires_at,
         row.last_updated, secrets.secure, row.username});
    row.id = connection->LastId();
    row.secure = secrets.secure;
    return 1;
} catch (const DatabaseError& error) {
    logger.Error(failure, error.what());
    bus->Publish(WorkflowSignals::cmd_TheApp_StorageWarning);
    return 0;
}

int UserLiteManager::Delete(const UserLite& row) try {
    connection->Run("DELETE FROM UserLite WHERE id = ?", {row.id});
    return 1;
} catch (const DatabaseError& error) {
    logger.Error("User Delete Exception: {0}", error.what());
    return 0;
}

int UserLiteManager::DeleteAll() try {
    return static_cast<int>(connection->Run("DELETE FROM UserLite RETURNING id").size());
} catch (const DatabaseError& error) {
    logger.Error("User Delete Exception: {0}", error.what());
    return 0;
}

UserLiteManager::Secrets UserLiteManager::Encrypt(const UserLite& row) const try {
    const auto encrypted = [&](const std::string& token) {
        return token.empty() ? "" : cryptography->EncryptString(token);
    };
    return {encrypted(row.access_token), encrypted(row.refresh_token), true};
} catch (const EncryptionException& error) {
    logger.Error("Error encrypting user data: \"{0}\"", error.what());
    return {"", "", false};
}

void UserLiteManager::Decrypt(UserLite& row) const try {
    if (!row.secure) return;
    for (std::string* const token : {&row.access_token, &row.refresh_token})
        if (!token->empty()) *token = cryptography->DecryptString(*token);
} catch (const DecryptionException& error) {
    logger.Error("Error decrypting user data: \"{0}\"", error.what());
    row.access_token = row.refresh_token = row.expires_at = "";
}

std::vector<UserLite> UserLiteManager::QueryByCounty(std::string_view country_id) const try {
    std::vector<UserLite> all;
    for (const Database::Row& row :
         connection->Run("SELECT * FROM UserLite WHERE country_id = ? ORDER BY id", {country_id})) {
        // On a full disk, the table stays as an earlier version has left it.
        const auto newer = [&row](const char* column) { return row.Has(column) ? row.Text(column) : ""; };
        all.push_back({.id = row.Int("id"),
                       .user_id = row.Text("user_id"),
                       .country_id = row.Text("country_id"),
                       .user_type = row.Text("user_type"),
                       .parent_user_id = row.Text("parent_user_id"),
                       .is_guest_account = row.Int("is_guest_account"),
                       .avatar_url = row.Text("avatar_url"),
                       .avatar_3d_name = newer("avatar_3d_name"),
                       .display_name = row.Text("display_name"),
                       .grade = row.Text("grade"),
                       .refresh_token = row.Text("refresh_token"),
                       .access_token = row.Text("access_token"),
                       .expires_at = row.Text("expires_at"),
                       .last_updated = row.Text("last_updated"),
                       .secure = newer("secure") == "1",
                       .username = newer("username")});
    }
    return all;
} catch (const DatabaseError& error) {
    logger.Error("UserLite of {0}: {1}", country_id, error.what());
    return {};
}

std::optional<UserLite> UserLiteManager::QueryByID(std::string_view user_id, std::string_view country_id) const {
    for (const UserLite& row : QueryByCounty(country_id))
        if (row.user_id == user_id) return row;
    return std::nullopt;
}

}  // namespace Kelmo
