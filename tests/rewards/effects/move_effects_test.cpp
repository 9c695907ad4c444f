#include "Flights.h"
#include "engine/draw/cameras/camera.h"
#include "engine/files/temporary_folder.h"
#include "foundation/files/file_system.h"
#include "rewards/effects/GameItemTransactionEffect.h"
#include "rewards/effects/RewardEffectsUtility.h"

TEST_F(Flights, OnlyMoveTowardsFollowsAMovingGoal) {
    Node& icon = Place("Icon", 0, 0);
    Node& goal = Place("Goal", 100, 48);
    const Vector3 start = icon.WorldPosition(), end = goal.WorldPosition();
    const auto fly = [&](Routine flight, int frames) {
        goal.SetWorldPosition(end);
        Fiber fiber(std::move(flight));
        Frames(frames);
        return PlaceOf(icon);
    };
    const auto to = [&](bool reverse) {
        return RewardEffectsUtility::MoveToUsingQuadraticBezier(icon, start, end, {}, 0.5f, 0.25f,
                                                                reverse);
    };
    const auto towards = [&](bool reverse) {
        return RewardEffectsUtility::MoveTowardsUsingQuadraticBezier(icon, start, goal, {}, 0.5f,
                                                                     0.25f, reverse);
    };
    EXPECT_EQ(fly(to(false), 2), "0 0");  // still waiting
    EXPECT_EQ(fly(to(false), 4), "75 12");
    EXPECT_EQ(fly(to(true), 4), "25 36");
    EXPECT_EQ(fly(towards(false), 4), "75 12");
    EXPECT_EQ(fly(to(false), 20), "94 27");  // stops one frame before the goal
    EXPECT_EQ(fly(towards(false), 20), "100 48");

    Fiber fiber(towards(false));
    Frames(4);
    goal.position.x += 100;
    Frames(1);
    goal.Destroy();
    Frames(5);
    EXPECT_EQ(PlaceOf(icon), "200 48");  // the goal's last position
    EXPECT_TRUE(fiber.IsTerminated());
}

// Each view has its own camera, and these may be in different places.
TEST_F(Flights, ReachGoalsInViewsWithAnotherCamera) {
    const auto look = [&](Canvas& canvas, float x) {
        Camera& camera = tree.CurrentScene().AddChild("Camera").Add<Camera>();
        camera.Owner().position = {x, 0, 0};
        canvas.SetCamera(camera);
    };
    Node& other = tree.CurrentScene().AddChild("Other");
    other.AddRectangle();
    look(*screen.Find<Canvas>(), 0);
    look(other.Add<Canvas>(), 7000);
    Node& goal = Place("Goal", 100, 50);
    goal.SetParent(other);
    Node& icon = Place("Icon", 0, 0);
    Fiber fiber(RewardEffectsUtility::MoveTowardsUsingQuadraticBezier(icon, icon.WorldPosition(),
                                                                      goal, {}, 0.5f, 0, false));
    Frames(5);
    EXPECT_NEAR(icon.position.x, 100, 0.1f);
    EXPECT_NEAR(icon.position.y, 50, 0.1f);
}

TEST_F(Flights, EffectsAreFoundByIdAndExactClass) {
    RewardEffectsDatabase others, effects;
    others.moveEffects = {TemplatePath("Item")};
    effects.moveEffects = {TemplatePath("Coin"), TemplatePath("Fading"), TemplatePath("Icon")};
    effects.fallback.database = &others;
    const auto* const path = effects.GetMoveEffectTemplate("Coin");
    ASSERT_TRUE(path);
    EXPECT_EQ(path->Path(), "Coin");
    EXPECT_TRUE(effects.CreateMoveEffect("game_item_collection_move_effect", screen));
    EXPECT_FALSE(effects.CreateMoveEffect("star", screen));
    EXPECT_TRUE(effects.CreateMoveEffectOfType<IconCollectionMoveEffect>(
        IconCollectionMoveEffect::id, screen));
    EXPECT_FALSE(effects.CreateMoveEffectOfType<IconCollectionMoveEffect>(
        IconCollectionMoveEffectWithFade::id, screen));
}

TEST_F(Flights, IconsAdaptToTheSizesOfStartAndGoal) {
    auto& icon = *templates.Copy("Icon", screen)->Find<IconCollectionMoveEffect>();
    const struct {
        Vector2 from, to;
        float scale;
    } cases[] = {{{100, 50}, {80, 120}, 2.4f}, {{100, 50}, {120, 80}, 1.2f}};
    for (const auto& [from, to, scale] : cases) {
        icon.CalculateTowardsScaleModifier(from, to);
        EXPECT_FLOAT_EQ(icon.TowardsScaleModifier(), scale);
    }
    icon.CopyIconSizeFromRectSize({100, 50});
    EXPECT_EQ(icon.Owner().FindNode("Shown")->GetRectangle().Size(), (Vector2{100, 50}));
    EXPECT_EQ(icon.FinalDuration(), 0.5f);
    icon.OverrideDuration(0.25f);
    EXPECT_EQ(icon.FinalDuration(), 0.25f);

    Node& info = Show(R"({ place: { width: 100, height: 40 }, scale: [0.5, 2, 1],
        RewardEffectTransformInfo: { scaler: ".", copySizeFrom: ".", focusPoint: "." } })");
    EXPECT_EQ(info.Find<IRewardEffectTransformInfo>()->GetRectSizeToCopy(), (Vector2{200, 80}));
}

TEST_F(Flights, LandedIconsRemainUntilTheirParticlesEnd) {
    for (const char* path : {"Icon", "Coin"})
        templates.Copy(path, screen)->Find<RewardMoveEffect>()->DisableAndDestroy();
    EXPECT_EQ(Flying(), 2u);
    Frames(1);
    EXPECT_EQ(Flying(), 1u);  // the coin's effect is destroyed at once
    Frames(7);
    EXPECT_EQ(Flying(), 1u);
    Frames(1);
    EXPECT_EQ(Flying(), 0u);
}

TEST_F(Flights, EveryLandingPlaysASoundButPulsesDontOverlap) {
    struct Player : IManagedSoundEffectPlayer {
        std::shared_ptr<ISoundEffectPlayer> Play(const SoundEffectAsset* sound) override {
            AddToLog(sound == first ? "low" : "high");
            return nullptr;
        }
        const SoundEffectAsset* first = nullptr;
    } player;
    const LandingSoundHandler handler(player);
    files["SoundEffects/a"] = files["SoundEffects/b"] = "{}";
    Node& counter = Show(R"({ place: {}, LandingSound: { sounds: ["a", "b"] },
        ScaleAndParticlesImpactEffect: { scalePivot: ".", duration: 0.25,
                                         curve: { keys: [{ value: 2 }, { time: 1, value: 1 }] } } })");
    player.first = counter.Find<LandingSound>()->sounds[0];
    frameClock.time = 10;
    TakeLog();
    for (int i = 0; i < 3; ++i) PlayLandingEffects(counter);
    frameClock.time = 11;
    PlayLandingEffects(counter);
    EXPECT_EQ(TakeLog(), "low high high low");
    Frames(1);
    EXPECT_EQ(counter.scale.x, 2);
    Frames(3);
    EXPECT_EQ(counter.scale.x, 1);
}

// ---------------------------------------------------------------- granted items
TEST_F(Flights, ALargeGrantIsSplit) {
    const struct {
        int start, end;
        const char* pieces;  // start, end, delay in milliseconds, sorting
    } cases[] = {
        {100, 103, "100 101 1000 3, 101 102 1133 2, 102 103 1267 1"},
        {100, 112,
         "100 102 1000 5, 102 104 1080 4, 104 106 1160 3, 106 108 1240 2, 108 112 1320 1"},
        {100, 100, ""},
        {100, 90, ""},
    };
    for (const auto& [start, end, expected] : cases) {
        GameItemTransactionData data;
        data.delay = 1;
        data.startValue = start;
        data.endValue = end;
        std::string seen;
        for (const auto& piece : data.Split(5, 0.4f)) {
            const auto& p = dynamic_cast<const GameItemTransactionData&>(*piece);
            seen += Format("{0}{1} {2} {3} {4}", seen.empty() ? "" : ", ", p.startValue, p.endValue,
                           std::lround(p.delay * 1000), p.sorting);
        }
        EXPECT_EQ(seen, expected);
    }
}

TEST_F(Flights, EachItemHasATemplateOrSharesTheDefault) {
    RewardTransactionEffectDatabase database;
    EXPECT_FALSE(database.TryGetEffect({"Inventory", "Coin"}));
    database.effects = {{{"Inventory", "Coin"}, TemplatePath("a")},
                        {{"Inventory", "Coin"}, TemplatePath("b")}};
    database.defaultEffect = TemplatePath("c");
    EXPECT_EQ(database.TryGetEffect({"Inventory", "Coin"})->Path(), "a");
    EXPECT_EQ(database.TryGetEffect({"Other", "Coin"})->Path(), "c");
}

// Players still see the item fly, but the content check reports the missing curve.
TEST_F(Flights, MissingCurveIsReportedButTheItemStillFlies) {
    const TemporaryFolder folder;
    ASSERT_TRUE(FileSystem::WriteAllBytes(folder / "Flying.json",
                                          "{ place: {}, GameItemTransactionEffect: {} }"));
    const auto faults = CheckContent(folder / "");
    ASSERT_EQ(faults.size(), 1u);
    EXPECT_NE(faults[0].find("an \"offsetCurve\" expected"), std::string::npos) << faults[0];
    EXPECT_TRUE(
        Show("{ place: {}, GameItemTransactionEffect: {} }").Find<GameItemTransactionEffect>());
}
