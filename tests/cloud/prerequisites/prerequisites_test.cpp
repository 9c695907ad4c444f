#include "cloud/prerequisites/PrerequisitesFacade.h"
#include "foundation/fibers/fiber.h"

#include <gtest/gtest.h>
#include <set>

namespace {
struct Picture : Prerequisite {
    using Prerequisite::Prerequisite;
};
struct Sound : Prerequisite {
    using Prerequisite::Prerequisite;
};
struct Song : Sound {
    using Sound::Sound;
};

// Takes two frames for each prerequisite, and never gets the one called "lost".
struct Shelf : IPrerequisiteResolver {
    bool IsResolved(const Prerequisite& one) const override {
        return here.contains(one.GetIdentifier());
    }
    Routine Resolve(std::shared_ptr<const Prerequisite> one, std::function<void(float)> onProgress,
                    EnumeratorResult<bool>) override {
        asked += one->GetIdentifier() + " ";
        onProgress(0.5f);
        co_yield NextStep;
        if (one->GetIdentifier() != "lost") here.insert(one->GetIdentifier());
    }
    std::set<std::string> here;
    std::string asked;
};

struct Offers : IPrerequisitesProvider {
    Prerequisites GetAllPrerequisites() const override { return needed; }
    Prerequisites needed;
};

Prerequisites Pictures(std::initializer_list<const char*> names) {
    Prerequisites all;
    for (const char* const name : names) all.push_back(std::make_shared<Picture>(name));
    return all;
}

struct PrerequisitesTest : testing::Test {
    PrerequisitesTest() {
        prerequisites.RegisterResolver<Picture>(pictures);
        prerequisites.RegisterResolver<Sound>(sounds);
    }
    Shelf pictures, sounds;
    PrerequisitesFacade facade;
    IPrerequisites& prerequisites = facade;
};
}  // namespace

TEST_F(PrerequisitesTest, ReportsItsProgress) {
    EXPECT_TRUE(prerequisites.ArePrerequisitesResolved({}));
    EXPECT_EQ(prerequisites.GetProgressForPrerequisites({}), 1);
    pictures.here = {"a"};
    const Prerequisites all = Pictures({"a", "b"});
    EXPECT_EQ(prerequisites.GetProgressForPrerequisites(all), 0.5f);
    Fiber fetching(prerequisites.ResolvePrerequisites(all), FiberBucket::Manual);
    fetching.Step();
    EXPECT_EQ(prerequisites.GetProgressForPrerequisites(all), 0.75f);
    EXPECT_EQ(prerequisites.GetUnresolvedPrerequisites(all).size(), 1u);
    while (fetching.Step()) {
    }
    EXPECT_TRUE(prerequisites.ArePrerequisitesResolved(all));
    EXPECT_EQ(pictures.asked, "b ");
}

TEST_F(PrerequisitesTest, ConcurrentCallersDontBlockEachOther) {
    Fiber first(prerequisites.ResolvePrerequisites(Pictures({"a", "b"})), FiberBucket::Manual);
    first.Step();
    Fiber second(prerequisites.ResolvePrerequisites(Pictures({"b", "a"})), FiberBucket::Manual);
    EXPECT_FALSE(second.Step());
    first.Terminate();  // interrupted, so the next one can fetch both
    Fiber third(prerequisites.ResolvePrerequisites(Pictures({"lost", "b"})), FiberBucket::Manual);
    while (third.Step()) {
    }
    EXPECT_EQ(pictures.asked, "a lost b ");
}

TEST_F(PrerequisitesTest, IsResolvedOnceForAllProviders) {
    Offers daily, weekly;
    daily.needed = {std::make_shared<Picture>("a"), std::make_shared<Sound>("a")};
    weekly.needed = {std::make_shared<Picture>("lost"), std::make_shared<Picture>("a"),
                     std::make_shared<Picture>("b")};
    prerequisites.RegisterProvider(daily);
    prerequisites.RegisterProvider(weekly);
    Fiber all(prerequisites.ResolveAllProviders(), FiberBucket::Manual);
    while (all.Step()) {
    }
    EXPECT_EQ(pictures.asked, "a lost b ");
    EXPECT_EQ(sounds.asked, "a ");
}

TEST_F(PrerequisitesTest, IsKnownByItsExactClass) {
    const Prerequisites song = {std::make_shared<Song>("a")};
    EXPECT_THROW((void)prerequisites.ArePrerequisitesResolved(song), std::logic_error);
    EXPECT_THROW(prerequisites.RegisterResolver<Sound>(sounds), std::logic_error);
}
