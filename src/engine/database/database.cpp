#include "engine/database/database.h"

#include <sqlite3.h>

namespace Engine {

static std::string ColumnText(sqlite3_stmt* statement, int column) {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));  // before its length
    return std::string(text ? text : "", std::size_t(sqlite3_column_bytes(statement, column)));
}

static int Bind(sqlite3_stmt* statement, int position, const Database::Value& value) {
    if (const auto* number = std::get_if<std::int64_t>(&value)) return sqlite3_bind_int64(statement, position, *number);
    if (const auto* number = std::get_if<double>(&value)) return sqlite3_bind_double(statement, position, *number);
    if (const auto* text = std::get_if<std::string_view>(&value))
        return sqlite3_bind_text(statement, position, text->data(), int(text->size()), SQLITE_STATIC);
    return sqlite3_bind_null(statement, position);
}

int Database::Row::Int(const std::string& column) const { return std::atoi(Text(column).c_str()); }

float Database::Row::Float(const std::string& column) const { return std::strtof(Text(column).c_str(), nullptr); }

std::string Database::Row::Text(const std::string& column) const {
    const auto found = columns.find(column);
    if (found == columns.end()) throw std::invalid_argument("no column " + column);
    return found->second;
}

Database::Database(const std::string& path) {
    try {
        Open(path, false);
    } catch (const DatabaseError& error) {
        if (error.cause != DatabaseError::DiskFull) throw;
        Open(path, true);
    }
}

// Windows of the app that share a file need some room beside it. Alone, one can at least read on a full disk, and
// write as soon as there is room again.
void Database::Open(const std::string& path, bool isAlone) {
    const int result = sqlite3_open(path.c_str(), &connection);
    try {
        Check(result);
        sqlite3_busy_timeout(connection, 1000);  // while a second window of the app writes
        if (isAlone) Run("PRAGMA locking_mode = EXCLUSIVE");
        // What has been committed survives a crash of the app, without a wait for the disk at each commit.
        Run("PRAGMA journal_mode = WAL");
        Run("PRAGMA synchronous = NORMAL");
    } catch (...) {
        sqlite3_close(connection);
        throw;
    }
}

Database::~Database() { sqlite3_close(connection); }

static constexpr const char* endings[] = {"", "-wal", "-shm"};  // of the file's own name and those of its journal

void Database::Move(const std::filesystem::path& from, const std::filesystem::path& to) {
    for (const std::string ending : endings)
        if (const std::filesystem::path part = from.string() + ending; std::filesystem::exists(part))
            std::filesystem::rename(part, to.string() + ending);
}

void Database::Remove(const std::filesystem::path& file) {
    for (const std::string ending : endings) std::filesystem::remove(file.string() + ending);
}

std::vector<Database::Row> Database::Run(const std::string& text, std::initializer_list<Value> values) {
    sqlite3_stmt* prepared = nullptr;
    Check(sqlite3_prepare_v2(connection, text.c_str(), -1, &prepared, nullptr));
    const std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)> statement(prepared, sqlite3_finalize);
    for (int position = 0; const Value& value : values) Check(Bind(prepared, ++position, value));

    std::vector<Row> rows;
    int result;
    while ((result = sqlite3_step(prepared)) == SQLITE_ROW) {
        auto& columns = rows.emplace_back().columns;
        for (int i = 0; i < sqlite3_column_count(prepared); ++i)
            columns[sqlite3_column_name(prepared, i)] = ColumnText(prepared, i);
    }
    if (result != SQLITE_DONE) Check(result);
    return rows;
}

void Database::Inspect() {
    const std::string found = Run("PRAGMA quick_check(1)").at(0).Text("quick_check");
    if (found != "ok") throw DatabaseError(found, DatabaseError::DamagedFile);
}

int Database::LastId() const { return int(sqlite3_last_insert_rowid(connection)); }

// Steps that only read wait for nobody. Those that change something while another program writes begin anew after it.
void Database::Transact(const std::function<void()>& steps) {
    if (!sqlite3_get_autocommit(connection)) return steps();  // they stand or fall with the running transaction
    for (const bool waits : {false, true}) {
        Run(waits ? "BEGIN IMMEDIATE" : "BEGIN");
        try {
            steps();
            Run("COMMIT");
            return;
        } catch (...) {
            const bool isLocked = sqlite3_errcode(connection) == SQLITE_BUSY;
            sqlite3_exec(connection, "ROLLBACK", nullptr, nullptr, nullptr);
            if (waits || !isLocked) throw;
        }
    }
}

void Database::Check(int result) const {
    if (result == SQLITE_OK) return;
    const bool isDamaged = result == SQLITE_CORRUPT || result == SQLITE_NOTADB;
    const bool isFull = result == SQLITE_FULL || sqlite3_extended_errcode(connection) == SQLITE_IOERR_SHMSIZE;
    throw DatabaseError(sqlite3_errmsg(connection), isFull      ? DatabaseError::DiskFull
                                                    : isDamaged ? DatabaseError::DamagedFile
                                                                : DatabaseError::Other);
}

}  // namespace Engine
