// Small values that the app remembers by name. Each change is on disk at once.
#pragma once

#include "engine/database/database.h"

namespace Engine {

class Preferences : public RefTarget {
public:
    // Begins anew when the file is damaged; without a writable file, values last as long as this object.
    explicit Preferences(const std::string& file);

    bool Has(const std::string& key) const { return values.contains(key); }
    int Int(const std::string& key, int otherwise = 0) const;
    float Float(const std::string& key, float otherwise = 0) const;
    std::string Text(const std::string& key, const std::string& otherwise = {}) const;

    void Set(const std::string& key, int value);
    void Set(const std::string& key, float value);
    void Set(const std::string& key, const std::string& value);
    void Remove(const std::string& key);

private:
    void Open(const std::string& file);
    void Store(const std::string& statement, std::initializer_list<Database::Value>);

    Ref<Database> database;
    std::map<std::string, std::string> values;
};

}  // namespace Engine
