#include "backend/live/jackpot.h"

#include <algorithm>
#include <numeric>

namespace Backend::Live {

static int Sum(std::span<const int> numbers) { return std::accumulate(numbers.begin(), numbers.end(), 0); }

static std::vector<int> SharesByPlace(int coins, std::size_t players, std::span<const int> percents) {
    std::vector<int> shares;
    for (const int percent : percents.first(std::min(players, percents.size())))
        shares.push_back(coins * percent / 100);
    if (const int others = static_cast<int>(players - shares.size()))
        shares.resize(players, std::max(1, std::min((coins - Sum(shares)) / others, shares.back())));
    return shares;
}

std::vector<int> ShareJackpot(int coins, std::span<const int> points, std::span<const int> percents) {
    if (points.empty()) return {};
    std::vector<int> shares = SharesByPlace(coins, points.size(), percents);
    shares.front() += std::max(0, coins - Sum(shares));
    for (std::size_t first = 0, count = 0; first < points.size(); first += count) {
        count = std::ranges::count(points, points[first]);
        const std::span tied = std::span(shares).subspan(first, count);
        std::ranges::fill(tied, Sum(tied) / static_cast<int>(count));
    }
    shares.front() += std::max(0, coins - Sum(shares));
    return shares;
}

}  // namespace Backend::Live
