#include "engine/time/workers.h"

#include <gtest/gtest.h>

#include <atomic>

namespace Engine {
namespace {

TEST(Workers, HandResultsToTheMainThreadWhenItAsks) {
    Workers workers;
    int sum = 0;
    std::vector<std::thread::id> threads;
    for (int i = 1; i <= 100; ++i)
        workers.Run([i] { return std::pair(i, std::this_thread::get_id()); },
                    [&](const auto& result) {
                        sum += result.first;
                        threads.push_back(result.second);
                        EXPECT_NE(result.second, std::this_thread::get_id());
                    });
    EXPECT_EQ(sum, 0);
    workers.Wait(5);
    workers.Deliver();
    EXPECT_EQ(sum, 5050);
    EXPECT_FALSE(workers.AreBusy());
}

TEST(Workers, GoOnAfterWorkThatThrows) {
    Workers workers;
    bool isDone = false;
    workers.Run([]() -> int { throw std::bad_alloc(); }, [](int) { FAIL() << "there is no result"; });
    workers.Run([] { return true; }, [&](bool result) { isDone = result; });
    workers.Wait(5);
    workers.Deliver();
    EXPECT_TRUE(isDone);
    EXPECT_FALSE(workers.AreBusy());
}

TEST(Workers, FreeWhatFollowsOnTheMainThread) {
    Workers workers;
    std::thread::id freedBy;
    {
        const std::shared_ptr<int> owned(new int,
                                         [&](int* number) { delete number, freedBy = std::this_thread::get_id(); });
        workers.Run([]() -> int { throw std::bad_alloc(); }, [owned](int) {});
    }
    workers.Wait(5);
    workers.Deliver();
    EXPECT_EQ(freedBy, std::this_thread::get_id());
}

TEST(Workers, FinishWhatHasBegunWhenTheyGo) {
    std::atomic<int> begun = 0, finished = 0;
    {
        Workers workers;
        for (int i = 0; i < 100; ++i)
            workers.Run([&] { return ++begun, std::this_thread::sleep_for(std::chrono::milliseconds(1)), ++finished; },
                        [](int) { FAIL() << "nobody asked for it"; });
        while (begun == 0) std::this_thread::yield();
    }
    EXPECT_EQ(begun, finished);
    EXPECT_LT(begun, 100);
}

}  // namespace
}  // namespace Engine
