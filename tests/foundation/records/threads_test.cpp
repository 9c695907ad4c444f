#include "foundation/records/json_serializer.h"

#include <gtest/gtest.h>
#include <optional>
#include <thread>

namespace {
struct SampleRecord {
    virtual ~SampleRecord() = default;
    virtual void Members(MemberList& m) { m("guid", guid); }
    std::string guid;
};

struct Shout : SampleRecord {
    void Members(MemberList& m) override {
        SampleRecord::Members(m);
        m("text", text);
        m("volume", volume);
    }

    std::string text = "hé";
    float volume = 0.1f;
};

const bool deedsAreRegistered = [] {
    Kinds<SampleRecord>::Add<Shout>("shout");
    return true;
}();

struct Script {
    void Members(MemberList& m) {
        m("deeds", deeds);
        m("version", version);
    }

    std::vector<std::unique_ptr<SampleRecord>> deeds;
    std::optional<int> version = 4;
};
}  // namespace

// The preset "threads" runs this with the thread sanitizer.
TEST(JsonSerializer, WritesAndReadsOneRecordOnFourThreads) {
    Script script;
    for (int i = 0; i < 50; ++i) script.deeds.push_back(std::make_unique<Shout>());
    const Script& shared = script;
    const std::string text = JsonSerializer::Encode(shared);
    int differences[4] = {};
    std::vector<std::thread> threads;
    for (int& mine : differences)
        threads.emplace_back([&] {
            for (int i = 0; i < 100; ++i) {
                const auto back = JsonSerializer::Decode<Script>(JsonSerializer::Encode(shared));
                mine += !back || JsonSerializer::Encode(*back) != text;
            }
        });
    for (std::thread& thread : threads) thread.join();
    for (const int mine : differences) EXPECT_EQ(mine, 0);
}
