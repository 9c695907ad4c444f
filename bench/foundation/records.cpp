// Compares reading 200 levels from text into records with RapidJSON's tree of the same text, and
// measures tables that grow name by name.
#include "foundation/records/json_serializer.h"
#include "ratios.h"

#include <optional>

// Only the signature is shared, so this file doesn't need RapidJSON's headers. It must match the
// definition.
std::size_t ReadWithRapidJson(const std::string& text);

namespace {
struct Piece {
    std::string id;
    int x = 0, y = 0, health = 1;
    std::optional<std::string> colour;
    bool isLocked = false;

    // The strings are the keys in the text. Encoding and decoding use the same types, so a changed
    // key also changes the measured input.
    void Members(MemberList& m) {
        m("id", id);
        m("x", x);
        m("y", y);
        m("hp", health);
        m("c", colour);
        m("l", isLocked);
    }
};

struct Goal {
    std::string id;
    int amount = 0;
    float weight = 1;

    void Members(MemberList& m) {
        m("id", id);
        m("amount", amount);
        m("w", weight);
    }
};

struct Level {
    std::string name;
    std::int64_t seed = 0;
    int width = 9, height = 9;
    std::vector<Piece> pieces;
    std::vector<Goal> goals;
    std::vector<int> layout;

    void Members(MemberList& m) {
        m("name", name);
        m("seed", seed);
        m("width", width);
        m("height", height);
        m("pcs", pieces);
        m("goals", goals);
        m("bd", layout);
    }
};

// The result depends on nothing but the number, so each run reads the same text.
Level LevelNumber(int number) {
    Level level;
    level.name = "Level " + std::to_string(number) + " in the old garden";
    // The product is an int before it is widened. For the last level, 199 * 7919123 = 1575905477
    // still fits, but from 272 on it would overflow.
    level.seed = number * 7919123;
    for (int i = 0; i < 60; ++i) {
        // Pieces fill rows of nine: piece 59 is at x = 5, y = 6.
        Piece piece{.id = i % 3 ? "crate" : "b", .x = i % 9, .y = i / 9, .health = i % 4};
        // 12 of the 60 pieces get a colour. In the others the optional stays empty.
        if (i % 5 == 0) piece.colour = "red";
        piece.isLocked = i % 7 == 0;
        level.pieces.push_back(piece);
    }
    level.goals = {{"crate", 12, 0.25f}, {"red", 40, 1.5f}};
    for (int i = 0; i < 81; ++i) level.layout.push_back((i * 37 + number) % 6);
    return level;
}

// Built before main starts, so encoding isn't part of a measured time.
const std::string text = [] {
    std::vector<Level> levels;
    for (int i = 0; i < 200; ++i) levels.push_back(LevelNumber(i));
    return JsonSerializer::Encode(levels);
}();

void Records(benchmark::State& state) {
    for (auto _ : state)
        benchmark::DoNotOptimize(JsonSerializer::Decode<std::vector<Level>>(text)->size());
}

void RapidJson(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(ReadWithRapidJson(text));
}

void GrowingTable(benchmark::State& state) {
    const int count = int(state.range());
    for (auto _ : state) {
        Json table;
        // 7919 is prime and doesn't divide the counts used here, so every name is new, but not in
        // order: with 10,000 they are 0, 7919, 5838, 3757 and so on.
        for (int i = 0; i < count; ++i) table.Set(std::to_string(i * 7919 % count), i);
        benchmark::DoNotOptimize(table);
    }
}

BENCHMARK(Records);
BENCHMARK(RapidJson);
// Ten times as many names should take about ten times as long. Quadratic growth would give about
// 100, far above the limit of 20.
BENCHMARK(GrowingTable)->Arg(10'000)->Arg(100'000);
}  // namespace

const std::vector<Ratio> ratios = {
    {"JSON text to records against RapidJSON's tree", "Records", "RapidJson", 0.8},
    {"100,000 new names in a table against 10,000", "GrowingTable/100000", "GrowingTable/10000",
     20},
};
