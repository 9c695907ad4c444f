#include "engine/canvas/graphic.h"
#include "engine/motion/clip_player.h"
#include "engine/motion/figure.h"
#include "engine/motion/register.h"
#include "engine/node/register.h"
#include "ui/views/WrittenScreen.h"
#include "ui/views/widgets/motion/AnimatedScrollRect.h"

#include <cmath>

void RegisterMovingWidgets();

namespace {
struct MovingWidgets : WrittenScreen {
    static void SetUpTestSuite() {
        RegisterOnce({RegisterLayoutGroups, RegisterMotion, RegisterMovingWidgets});
    }

    // Eight elements of 90 units, each followed by a gap of 10, after a margin of half the visible
    // part: 1000 in all.
    AnimatedScrollRect& ShowSteps(bool across, const char* steps = "A B C D E F G H") {
        std::string children;
        for (const char* step = steps; *step; ++step)
            if (*step != ' ')
                children += std::string(1, *step) + ": { place: { width: 90, height: 90 } }, ";
        const std::string line = across ? R"(place: { left: 0, width: "fit" }, Row: )"
                                        : R"(place: { top: 0, height: "fit" }, Column: )";
        return *Show(std::string("{ place: { width: 400, height: 400 }, AnimatedScrollRect: { ") +
                     (across ? "across: true, down: false, " : "") +
                     R"(content: "Steps", layoutGroup: "Steps", animationDuration: 0.375 },
                     children: { Steps: { )" +
                     line +
                     (across ? R"({ spacing: 10, margin: "200 0 10 0" })"
                             : R"({ spacing: 10, margin: "0 200 0 10" })") +
                     ", children: { " + children + "} } } }")
                    .Find<AnimatedScrollRect>();
    }
};

int Thousandths(float part) { return int(std::lround(part * 1000)); }
}  // namespace

TEST_F(MovingWidgets, ListsScrollToAnElement) {
    for (const bool across : {true, false}) {
        AnimatedScrollRect& list = ShowSteps(across);
        const auto place = [&] {
            return Thousandths(across ? list.ScrollPosition().x : 1 - list.ScrollPosition().y);
        };
        const struct {
            int index, part;
        } cases[] = {{0, 245}, {3, 545}, {7, 945}, {8, 0}, {-1, 0}};
        for (const auto& [index, part] : cases) {
            list.JumpTo(index);
            EXPECT_EQ(place(), part) << index;
        }
        list.JumpTo(7);
        list.ScrollTo(3);
        std::string places;
        for (int i = 0; i < 5; ++i) {
            Frames(1);
            places += std::to_string(place()) + ' ';
        }
        EXPECT_EQ(places, "182 363 545 545 545 ") << "from the start";
    }
    AnimatedScrollRect& empty = ShowSteps(true, "");
    empty.JumpTo(0);
    EXPECT_EQ(empty.ScrollPosition().x, 0);
}

TEST_F(MovingWidgets, AClipBeginsAfterItsDelayAndAtItsSpeed) {
    Node& node = Show(R"({ place: {}, ClipPlayer: { clips: { Go: {
            tracks: [{ node: ".", value: "x", curve: { keys: [{ out: 8 }, { time: 1, value: 8, in: 8 }] } }] } } },
        SetAnimationSpeed: { speed: 2 },
        StartAnimationAfterDelay: { delay: 0.25, animation: ".", clip: "Go" } })");
    std::string places;
    for (int i = 0; i < 12; ++i) {
        Frames(1);
        places += std::to_string(std::lround(node.position.x)) + ' ';
    }
    EXPECT_TRUE(places.starts_with("0 0 ")) << places;
    EXPECT_TRUE(places.ends_with("4 6 8 8 8 8 8 8 ") || places.ends_with("2 4 6 8 8 8 8 8 8 "))
        << places;
    EXPECT_FALSE(node.Find<ClipPlayer>()->IsPlaying()) << "only once";
}

TEST_F(MovingWidgets, AFigureBeginsInTheMiddle) {
    files["Figures/cat"] = R"({ parts: [{ name: "eye" }], animations: { idle: { length: 2 } } })";
    const Node& node =
        Show(R"({ Figure: { figure: "cat", plays: "idle" }, SkeldaSetTime: { startTime: 0.5 } })");
    EXPECT_NEAR(node.Find<Figure>()->Current(0)->Time(), 1, 0.3f);
}

TEST_F(MovingWidgets, AGraphicFollowsTheColourOfAPart) {
    files["Figures/cat"] = R"({ parts: [{ name: "eye" }], animations: { idle: {
        length: 9, moves: [{ part: "eye", colours: [{ colour: "#FF000080" }] }] } } })";
    for (const bool known : {true, false}) {
        Node& node = Show(std::string(R"({ Figure: { figure: "cat", plays: "idle" }, Image: {},
            SlotColorFollowerGraphic: { skeleton: ".", graphic: ".", slotName: ")") +
                          (known ? "eye" : "tail") + "\" } }");
        Frames(2);
        EXPECT_EQ(ToText(node.Find<Graphic>()->colour), known ? "FF000080" : "FFFFFFFF");
    }
}
