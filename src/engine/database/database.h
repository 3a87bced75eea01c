// A database in one file.
//
//     database.Run("INSERT INTO UserLite (user_id, grade) VALUES (?, ?)", {user.id, 4});
//     for (const Database::Row& row : database.Run("SELECT * FROM UserLite WHERE grade > ?", {3}))
//         names.push_back(row.Text("display_name"));
#pragma once

#include "engine/objects/ref.h"

#include <filesystem>
#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

struct sqlite3;

namespace Engine {

struct DatabaseError : std::runtime_error {
    enum Cause { DiskFull, DamagedFile, Other };

    DatabaseError(const std::string& text, Cause cause) : runtime_error(text), cause(cause) {}
    const Cause cause;
};

class Database : public RefTarget {
public:
    using Value = std::variant<std::nullptr_t, std::int64_t, double, std::string_view>;

    // NULL reads as 0 and "". Who asks for a column that is not there gets a std::invalid_argument.
    class Row {
    public:
        bool Has(const std::string& column) const { return columns.contains(column); }
        int Int(const std::string& column) const;
        float Float(const std::string& column) const;
        std::string Text(const std::string& column) const;  // of a blob, its bytes

    private:
        friend class Database;
        std::map<std::string, std::string, std::less<>> columns;
    };

    // Makes the file when it is missing, not its folder. All of these throw DatabaseError.
    explicit Database(const std::string& path);
    ~Database();

    // A file with its journal, which would be taken for that of the next one in its place.
    static void Move(const std::filesystem::path& from, const std::filesystem::path& to);
    static void Remove(const std::filesystem::path&);

    // One statement. Values go where it has question marks, and never into its text.
    std::vector<Row> Run(const std::string& statement, std::initializer_list<Value> = {});
    int LastId() const;  // of the row that was inserted last
    void Inspect();      // reads the whole file, and throws if a table is damaged: opening only sees the beginning

    // All that the steps change stays only if they return. While another program writes, they may be taken twice.
    void Transact(const std::function<void()>& steps);

private:
    void Open(const std::string& path, bool isAlone);
    void Check(int result) const;

    sqlite3* connection = nullptr;
};

}  // namespace Engine
