#include "board/view/board/BoardEffect.h"
#include "engine/motion/particles.h"

// Must come after the includes above, see ShownBoard.h.
#include "ShownBoard.h"
#include "board/attacks/Health.h"

namespace {
struct StepsOfEffect : BoardEffect {
    static inline int count = 0;
    Routine AnimationLogic(EffectParameters) override {
        for (;; ++count) co_yield NextStep;
    }
};

struct Effects : ShownBoard {
    Effects() {
        static const bool registered = (RegisterComponent<StepsOfEffect>("StepsOfEffect"), true);
        static_cast<void>(registered);
        looks["Figures/f"] =
            "{ parts: [{ name: \"a\" }], animations: { "
            "short: { length: 0.1 }, long: { length: 0.4 } } }";
        Show("R\n", "");
    }

    BoardEffect* Spawn(const std::string& effect, EffectParameters parameters) {
        looks[effect] = "{ world: true, " + effect + " }";
        return SpawnEffectInstance(*shown, effect, {}, std::move(parameters));
    }

    // Returns for how long the effect exists.
    float SecondsOf(const std::string& effect, EffectParameters parameters) {
        const Ref<BoardEffect> spawned = *Spawn(effect, std::move(parameters));
        int frames = 0;
        for (; spawned && frames < 200; ++frames) Frames(1);
        return float(frames) * frameClock.fixedStep;
    }
};
}  // namespace

TEST_F(Effects, TakeTheColoursThatTheirTemplateNames) {
    const std::string sparks =
        "BoardColorableParticles: { coloredParticles: [\"A\"], colors: ["
        "{ matchColors: 5, color: \"#000001\" }, "
        "{ matchColors: \"Red\", color: \"#000002\" }, "
        "{ matchColors: \"None\", color: \"#000004\" }] }, "
        "children: { A: { Particles: { tint: \"#000003\" } }, B: { Particles: {} } }";
    const struct {
        EffectParameters parameters;
        int colour;
    } cases[] = {{{MatchColors::Red}, 2},
                 {{MatchColors::Red | MatchColors::Blue}, 1},
                 {{MatchColors::Green}, 0xFFFFFF},
                 {{MatchColors::None}, 4},
                 {{}, 3}};
    for (const auto& [parameters, colour] : cases) {
        BoardEffect* const effect = Spawn(sparks, parameters);
        const auto particles = effect->Owner().FindAllBelow<Particles>();
        EXPECT_EQ(particles.at(0)->tint, Colour::FromHex(std::uint32_t(colour)));
        EXPECT_EQ(particles.at(1)->tint, Colour());
    }
}

TEST_F(Effects, LastAsLongAsWhatTheyPlay) {
    HealthState two, one;
    two.SetHitPoints(2);
    one.SetHitPoints(1);
    const auto state = [](const RuntimeState& of) { return &of; };
    const std::string figure = "Figure: { figure: \"f\" }, ";
    const std::string byHits = figure +
                               "BoardSkeldaHitEffect: { skelda: \".\", hitPointAnims: ["
                               "{ hitPoints: 1, animName: \"long\" }, "
                               "{ hitPoints: 2, animName: \"short\" }] }";
    const struct {
        std::string effect;
        EffectParameters parameters;
        float seconds;
    } cases[] = {
        {"BoardEffect: { duration: 0.1 }, Particles: { delay: 0.2, length: 0.3, lifetime: \"0.1\" "
         "}",
         {},
         0.6f},
        {figure + "BoardSkeldaEffect: { skelda: \".\", animName: \"long\" }", {}, 0.4f},
        {byHits, {state(two), MatchColors::Red, state(one)}, 0.4f},
        {byHits, {state(two)}, 0.1f},
        {byHits, {}, 0},
        {figure + "BoardSkeldaRandomEffect: { skelda: \".\", randomAnims: ["
                  "{ weight: 0, animName: \"long\" }] }",
         {},
         0.4f},
        {figure + "BoardSkeldaRandomEffect: { skelda: \".\" }", {}, 0},
    };
    for (const auto& [effect, parameters, seconds] : cases)
        EXPECT_NEAR(SecondsOf(effect, parameters), seconds, 0.05f) << effect;
}

// A board may be destroyed in the middle of a frame. An effect that went on reading the board would
// read freed memory.
TEST_F(Effects, EndWithTheirBoard) {
    const Ref<BoardEffect> effect = *Spawn("StepsOfEffect: {}", {});
    bool isFinished = false;
    effect->onFinished = [&] { isFinished = true; };
    Frames(3);
    const int before = StepsOfEffect::count;
    EXPECT_GT(before, 0);
    facade.reset();
    FiberCtrl::Step();
    EXPECT_EQ(StepsOfEffect::count, before);
    EXPECT_FALSE(isFinished);
}
