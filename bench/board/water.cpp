// Compares ticks of a board full of water, which is shaken again and again, with the same bodies
// without a board.
#include "board/full_board.h"
#include "board/physics/PhysicsSystem.h"
#include "ratios.h"

#include <box2d/box2d.h>

namespace {
// Both benchmarks begin with StartBoardWithWater, which makes the level from a text picture and
// lets it run for a while. WaterTick goes on ticking that board, while BareBodies copies the
// places and sizes of its drops into a plain Box2D world with four walls. Shake and the interval
// are shared, so both sides are stirred alike.
constexpr int columns = 9, rows = 12, ticksBetweenShakes = 40;

std::shared_ptr<LevelData> MakeLevelOfWater() {
    std::string picture;
    // Rows 0 to 2 and 4 to 7 are water, which makes 7 * 9 = 63 cells. Row 3 and the last four stay
    // empty, which leaves room to move.
    for (int row = 0; row < rows; ++row)
        picture += std::string(columns, row < 8 && row != 3 ? 'w' : '.') + '\n';
    std::shared_ptr<LevelData> level = *LevelFromPicture(picture + "\nw = water\nflow = Water 0\n");
    level->seed = 1;
    level->Edit<LevelGoals>().goals = {{.pieceId = "n", .pieceGoal = 1'000'000}};
    return level;
}

std::unique_ptr<GameBoard> StartBoardWithWater() {
    auto board = StartFullBoard(MakeLevelOfWater);
    // These ticks aren't timed. Without them, BareBodies would copy the drops as they are at the
    // very start of the level.
    for (int tick = 0; tick < 400; ++tick) TickOnce(*board);
    return board;
}

// Sideways speeds run from -3 to 3 and the upward one is always 4: drop 8 gets {-2, 4}.
// Neighbouring numbers differ, so the drops don't move as one block.
Vector2 Shake(int number) { return {float(number % 7) - 3, 4}; }

void WaterTick(benchmark::State& state) {
    const auto board = StartBoardWithWater();
    const auto& drops = board->GetSystem<PhysicsSystem>()->WaterSimulation()->Drops();
    int tick = 0;
    for (auto _ : state) {
        if (tick++ % ticksBetweenShakes == 0)
            for (const auto& drop : drops) drop->Body().SetVelocity(Shake(drop->number));
        TickOnce(*board);
    }
    state.counters["drops"] = double(drops.size());
}

// x and y are the middle of the wall. SetAsBox takes half sizes, and a body definition is static
// unless it says otherwise, so the wall stays in place.
void AddWall(b2World& world, float x, float y, float width, float height) {
    b2BodyDef definition;
    definition.position = {x, y};
    b2PolygonShape box;
    box.SetAsBox(width / 2, height / 2);
    world.CreateBody(&definition)->CreateFixture(&box, 0);
}

void BareBodies(benchmark::State& state) {
    const auto board = StartBoardWithWater();
    b2World world({0, -9.81f});
    world.SetContinuousPhysics(false);  // like the board's
    // Cells have their middles at whole numbers, so the inside runs from -0.5 to 8.5 and from -0.5
    // to 11.5. The left wall, one wide around -1, ends exactly at -0.5. The extra 2 in the lengths
    // closes the corners.
    AddWall(world, -1, rows / 2.f - 0.5f, 1, rows + 2);
    AddWall(world, columns, rows / 2.f - 0.5f, 1, rows + 2);
    AddWall(world, columns / 2.f - 0.5f, -1, columns + 2, 1);
    AddWall(world, columns / 2.f - 0.5f, rows, columns + 2, 1);
    std::vector<b2Body*> bodies;
    for (const auto& drop : board->GetSystem<PhysicsSystem>()->WaterSimulation()->Drops()) {
        b2BodyDef definition;
        definition.type = b2_dynamicBody;
        definition.position = {drop->Position().x, drop->Position().y};
        definition.gravityScale = 2;
        definition.fixedRotation = true;
        b2CircleShape disc;
        disc.m_radius = drop->size / 2;
        b2FixtureDef fixture;
        fixture.shape = &disc;
        fixture.density = 170;
        fixture.friction = 0;
        fixture.restitution = 0.1f;
        bodies.push_back(world.CreateBody(&definition));
        // Box2D copies the shape into the fixture, so the local disc may go out of scope.
        bodies.back()->CreateFixture(&fixture);
    }
    int tick = 0;
    for (auto _ : state) {
        if (tick++ % ticksBetweenShakes == 0)
            for (std::size_t i = 0; i < bodies.size(); ++i)
                bodies[i]->SetLinearVelocity({Shake(int(i)).x, Shake(int(i)).y});
        world.Step(0.02f, 8, 3);
    }
}

BENCHMARK(WaterTick)->Unit(benchmark::kMicrosecond);
BENCHMARK(BareBodies)->Unit(benchmark::kMicrosecond);
}  // namespace

// At 1.3, all that the board does beyond the bare bodies may add three tenths to their time.
const std::vector<Ratio> ratios = {
    {"a tick of a board with 1,200 drops against its bodies alone", "WaterTick", "BareBodies", 1.3},
};
