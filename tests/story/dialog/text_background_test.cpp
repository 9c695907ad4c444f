#include "engine/node/node_tree.h"
#include "story/dialog/TextBackground.h"

#include <gtest/gtest.h>

namespace {
// Adds a letter of 10 × 10 with its lower left corner at x, y.
void AddLetter(std::vector<Vertex>& corners, float x, float y) {
    for (const auto& [across, up] : {std::pair(0, 0), {10, 0}, {10, 10}, {0, 10}})
        corners.push_back({x + float(across), y + float(up), 0, 0, 0, 0, 0});
}

struct TextBackgroundTest : testing::Test {
    // Sets a member, as templates do.
    template <class T> void Aim(Component& effect, const char* member, T& target) {
        struct Setter : MemberList {
            void VisitMember(std::string_view name, void* value, const MemberType&,
                             const MemberNote&) override {
                if (name == wanted) *static_cast<Ref<T>*>(value) = target;
            }
            std::string_view wanted;
            T* target = nullptr;
        } setter;
        setter.wanted = member;
        setter.target = &target;
        effect.Members(setter);
    }

    NodeTree tree;
    Node& text = tree.CurrentScene().AddChild("Text");
};
}  // namespace

TEST_F(TextBackgroundTest, NearLettersShareABox) {
    auto& background = text.AddChild("Behind").Add<TextBackground>();
    auto& effect = text.Add<TextBackgroundCalculator>();
    Aim(effect, "textBackground", background);
    for (const auto& [distance, lines] : {std::pair(19.0f, 1u), {20.0f, 2u}}) {
        std::vector<Vertex> corners;
        AddLetter(corners, 0, 0);
        AddLetter(corners, 12, -distance);
        effect.Modify(corners);
        EXPECT_EQ(background.lines.size(), lines) << distance;
    }
    EXPECT_EQ(background.lines.at(5).Max.x, 10);
    std::vector<Vertex> none;
    effect.Modify(none);
    EXPECT_EQ(background.lines.size(), 2u) << "a text without letters keeps them";
}

TEST_F(TextBackgroundTest, AMarkFollowsTheUpperLeftCorner) {
    Node& mark = tree.CurrentScene().AddChild("Mark");
    auto& effect = text.Add<MeshPivotAligner>();
    Aim(effect, "transformToAlign", mark);
    text.position = {100, 0, 0};
    std::vector<Vertex> corners;
    AddLetter(corners, 3, 4);
    effect.Modify(corners);
    EXPECT_EQ(mark.position, Vector3()) << "not before it is switched on";
    effect.Active = true;
    effect.Modify(corners);
    EXPECT_EQ(mark.position, Vector3(103, 14, 0));
}
