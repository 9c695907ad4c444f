// People's idle movements and reactions backstage.
#include "../characters/animation/person.h"
#include "story/backstage/BackStageCharacterAnimator.h"

#include <set>

namespace {
constexpr const char* alive = R"(BackStageCharacterAnimator: {
    idleAnimationPool: ["", "sew"], reactionAnimationPool: ["yawn", ""], randomIdleTimerRange: "1 2",
},)";

struct BackStagePeopleTest : PersonTest {
    static void SetUpTestSuite() {
        PersonTest::SetUpTestSuite();
        RegisterComponent<BackStageCharacterAnimator>("BackStageCharacterAnimator");
    }

    static std::expected<std::string, std::string> Text(const std::string& guid) {
        std::string text = personText;
        text.replace(text.find("Wrenna"), 6, guid);
        text.insert(text.find("{ animationName"),
                    R"({ animationName: "yawn", mainClipName: "yawn" },)");
        return text.insert(text.find("Model:"), alive);
    }
    // All clips that Wrenna and Hobbe play within this time.
    std::string Shown(float seconds) {
        std::set<std::string> all;
        for (float time = 0; time < seconds; time += frameClock.step) {
            Frame();
            for (Node* const one : {&wrenna, &hobbe})
                all.insert(one->name + ' ' + one->Find<SkeletonAnimator>()->Current(0).name);
        }
        std::string told;
        for (const std::string& one : all) told += one + ' ';
        return told;
    }

    BackStageCharacterAnimatorHandler handler;
    Templates people{Text};
    Node &wrenna = *people.Copy("Wrenna", scene), &hobbe = *people.Copy("Hobbe", scene);
};
}  // namespace

TEST_F(BackStagePeopleTest, PeopleStandStillWhileTheWardrobeIsOpen) {
    EXPECT_EQ(Shown(3), "Hobbe idle Wrenna idle ") << "before the visit begins";
    handler.SetRandomIdlesEnabled(true);
    EXPECT_EQ(Shown(3), "Hobbe idle Hobbe sew Wrenna idle Wrenna sew ");
    handler.EnterWardrobeState();
    Wait(2);  // clips that have begun are played to their end
    EXPECT_EQ(Shown(3), "Hobbe idle Wrenna idle ");
    handler.ExitWardrobeState("Hobbe");
    EXPECT_EQ(Shown(0.5f), "Hobbe yawn Wrenna idle ");
    EXPECT_EQ(Shown(8), "Hobbe idle Hobbe sew Hobbe yawn Wrenna idle Wrenna sew ");
}
