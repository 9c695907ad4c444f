#include "liveops/outreach/newsletter/EmailSubscription.h"

#include <gtest/gtest.h>

namespace {
using State = EmailSubscriptionPersistableState;
}

TEST(Newsletter, TakesWhatMayBeAnAddress) {
    for (const char* const good : {"a@b.c", "ab@.c", "a.b@c", "a@b@c.d"})
        EXPECT_TRUE(EmailValidator::IsValid(good)) << good;
    for (const char* const bad : {"", "a@.b", "@ab.c", "ada@quay", "ada.quay"})
        EXPECT_FALSE(EmailValidator::IsValid(bad)) << bad;
}

TEST(Newsletter, AnAnswerOnAnyDeviceHolds) {
    State state{false, false, 40};
    const State newest{true, false, 20}, last{false, true, 60};
    state.MergeFromOther(newest, nullptr);
    EXPECT_TRUE(state.HasSubscribed && !state.UserChosenDontAskAgain);
    EXPECT_EQ(state.LastLevelUserPrompted, 40);
    state.MergeFromOther(newest, &last);
    EXPECT_TRUE(state.HasSubscribed && state.UserChosenDontAskAgain);
    EXPECT_EQ(state.LastLevelUserPrompted, 60);
}
