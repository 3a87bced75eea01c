#include "engine/database/preferences.h"

namespace Engine {

Preferences::Preferences(const std::string& file) {
    try {
        Open(file);
    } catch (const DatabaseError& error) {
        if (error.cause != DatabaseError::DamagedFile) return;
        std::filesystem::remove(file);
        Open(file);
    }
}

void Preferences::Open(const std::string& file) {
    const auto opened = Make<Database>(file);
    opened->Run("CREATE TABLE IF NOT EXISTS Preferences (key TEXT PRIMARY KEY, value TEXT NOT NULL)");
    for (const Database::Row& row : opened->Run("SELECT * FROM Preferences"))
        values[row.Text("key")] = row.Text("value");
    database = opened;
}

int Preferences::Int(const std::string& key, int otherwise) const {
    return Has(key) ? std::atoi(values.at(key).c_str()) : otherwise;
}

float Preferences::Float(const std::string& key, float otherwise) const {
    return Has(key) ? std::strtof(values.at(key).c_str(), nullptr) : otherwise;
}

std::string Preferences::Text(const std::string& key, const std::string& otherwise) const {
    return Has(key) ? values.at(key) : otherwise;
}

void Preferences::Set(const std::string& key, int value) { Set(key, std::to_string(value)); }

void Preferences::Set(const std::string& key, float value) {
    char digits[32];
    Set(key, std::string(digits, std::to_chars(digits, std::end(digits), value).ptr));
}

void Preferences::Set(const std::string& key, const std::string& value) {
    values[key] = value;
    Store("INSERT OR REPLACE INTO Preferences VALUES (?, ?)", {key, value});
}

void Preferences::Remove(const std::string& key) {
    values.erase(key);
    Store("DELETE FROM Preferences WHERE key = ?", {key});
}

void Preferences::Store(const std::string& statement, std::initializer_list<Database::Value> parameters) {
    if (!database) return;
    try {
        database->Run(statement, parameters);
    } catch (const DatabaseError&) {  // a full disk: the value lasts until the app ends
    }
}

}  // namespace Engine
