#include "foundation/threads/main_thread.h"
#include "foundation/threads/workers.h"

#include <atomic>
#include <gtest/gtest.h>

TEST(Workers, DoEveryJobBeforeTheyFinish) {
    for (int round = 0; round < 2; ++round) {  // the threads can be started again
        const auto done = std::make_shared<std::atomic<int>>(0);
        for (int i = 0; i < 100; ++i)
            Workers::Run([done] {
                EXPECT_FALSE(MainThread::IsCurrent());
                ++*done;
            });
        Workers::Finish();
        EXPECT_EQ(*done, 100);
        EXPECT_EQ(done.use_count(), 1);
    }
}

TEST(Workers, HandTheirErrorsToTheMainThread) {
    Workers::Run([] { throw std::out_of_range("lost"); });
    Workers::Finish();
    EXPECT_THROW(MainThread::RunPosted(), std::out_of_range);
}

TEST(MainThread, DoesWhatWasPostedInOrder) {
    std::string heard;
    Workers::Run([&heard] {
        MainThread::Post([&heard] {
            EXPECT_TRUE(MainThread::IsCurrent());
            heard += "a";
            MainThread::Post([&heard] { heard += "c"; });  // waits for the next frame
            throw std::runtime_error("the rest stays");
        });
        MainThread::Post([&heard] { heard += "b"; });
    });
    Workers::Finish();
    EXPECT_THROW(MainThread::RunPosted(), std::runtime_error);
    EXPECT_EQ(heard, "a");
    MainThread::RunPosted();
    EXPECT_EQ(heard, "abc");
}
