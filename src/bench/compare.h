// Runs what is measured and what it is compared with in turn, so that other programs disturb both alike.
#pragma once

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <vector>

template <class Action>
double SecondsOf(Action action) {
    const auto start = std::chrono::steady_clock::now();
    action();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

inline double Median(std::vector<double> values) {
    const auto middle = values.begin() + static_cast<std::ptrdiff_t>(values.size() / 2);
    std::ranges::nth_element(values, middle);
    return *middle;
}

// For benchmarks with UseManualTime: `ours` and `bare` return the seconds that they took.
template <class Ours, class Bare>
void Compare(benchmark::State& state, Ours ours, Bare bare) {
    std::vector<double> ourTimes, bareTimes;
    for (auto _ : state) {
        bareTimes.push_back(bare());
        ourTimes.push_back(ours());
        state.SetIterationTime(ourTimes.back());
    }
    state.counters["times_bare"] = Median(ourTimes) / Median(bareTimes);
}
