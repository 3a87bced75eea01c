// Runs the measurements and prints a table of them. What the app says meanwhile goes to build/bench.log.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>

namespace {

class Table : public benchmark::BenchmarkReporter {
public:
    explicit Table(FILE* terminal) : terminal(terminal) {}

private:
    bool ReportContext(const Context& context) override {
        const std::vector<double>& load = context.cpu_info.load_avg;
        std::fprintf(terminal, "%d cores, of which %.1f were busy before\n\n", context.cpu_info.num_cpus,
                     load.empty() ? 0 : load[0]);
        return true;
    }

    void ReportRuns(const std::vector<Run>& runs) override {
        for (const Run& run : runs) Print(run);
        std::fflush(terminal);
    }

    void Print(const Run& run) const {
        const std::string name = run.run_name.function_name + " " + run.run_name.args;
        std::fprintf(terminal, "%-48s %9.2f %-2s  ", name.c_str(), run.GetAdjustedRealTime(),
                     benchmark::GetTimeUnitString(run.time_unit));
        for (const auto& [key, counter] : run.counters) {
            std::string words = key;
            std::ranges::replace(words, '_', ' ');
            std::fprintf(terminal, "  %.2f %s", counter.value, words.c_str());
        }
        std::fputc('\n', terminal);
    }

    FILE* const terminal;
};

}  // namespace

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    FILE* const terminal = fdopen(dup(STDOUT_FILENO), "w");
    Table table(terminal);
    if (!std::freopen(SOURCE_FOLDER "/build/bench.log", "w", stdout)) return 1;
    dup2(STDOUT_FILENO, STDERR_FILENO);
    if (benchmark::RunSpecifiedBenchmarks(&table) > 0) return 0;
    std::fputs("No measurement has such a name.\n", terminal);
    return 1;
}
