// After each random change of a random tree, the partial layout must equal that of a copy, which is
// laid out from scratch.
#include "engine/node/layout_groups.h"
#include "engine/node/node_tree.h"
#include "foundation/records/members.h"

#include <algorithm>
#include <cmath>
#include <gtest/gtest.h>
#include <random>

namespace {
// The one source of chance for trees and changes. It's seeded anew for each tree, so a failure can
// be repeated from its seed; an added or removed pick changes all that follow.
std::mt19937 layoutRandom;
int PickBelow(int count) { return int(layoutRandom() % unsigned(count)); }

// A text of letters that are half as wide as high; it wraps.
struct Words : Component, IMeasured {
    // The copy needs the same number of letters, or it would be laid out differently.
    void Members(MemberList& m) override { m("letters", letters); }

    // The height is taken from the width that the node already has, so axis 0 must be settled
    // first. With 30 letters the text is 300 wide; in a width of 100 it takes 3 lines and is 60
    // high. The lower bound of 20 avoids a division by zero.
    Sizes Measure(int axis) override {
        const float width = float(letters) * 10;
        if (axis == 0) return {0, width};
        const float height = 20 * std::ceil(width / std::max(20.0f, Layout::Size(Owner(), 0)));
        return {height, height};
    }

    bool HeightNeedsWidth() const override { return true; }

    void Write(int count) {
        letters = count;
        // The count is a plain field, so the layout has to be told that the old size no longer
        // holds.
        Owner().LayoutChanged();
    }

    int letters = 0;
};

Placement RandomPlacement() {
    Placement placement;
    for (int axis = 0; axis < 2; ++axis) {
        // One in four axes gets a fixed size of 10 to 209 at a low, middle or high anchor. The
        // others keep the default anchors and shrink by up to 19, and kind 1 fits its content as
        // well.
        const int kind = PickBelow(4);
        if (kind == 0) {
            placement.anchorLow[axis] = placement.anchorHigh[axis] = float(PickBelow(3)) / 2;
            placement.difference[axis] = float(10 + PickBelow(200));
        } else {
            placement.difference[axis] = -float(PickBelow(20));
            placement.fitsContent[axis] = kind == 1;
        }
    }
    placement.position.x = float(PickBelow(2) * 7);
    placement.grow = float(PickBelow(3));
    placement.free = PickBelow(5) == 0;
    return placement;
}

void FillRandomly(Node& node, int depth) {
    node.GetRectangle().Write(RandomPlacement());
    switch (PickBelow(6)) {
        case 0: node.Add<Row>().SetSpacing(4); break;
        case 1: node.Add<Column>().SetMargin({3, 1, 2, 5}); break;
        case 2: node.Add<Grid>(); break;
        case 3: node.Add<Words>().Write(PickBelow(60)); break;
        default: break;
    }
    // Up to four children per node; the depth falls with each level, which ends the recursion.
    if (depth)
        for (int i = PickBelow(5); i > 0; --i) FillRandomly(node.AddChild("child"), depth - 1);
}

void ChangeRandomly(Node& node, Node& other) {
    switch (PickBelow(8)) {
        case 0:
            if (auto* words = node.Find<Words>()) words->Write(PickBelow(90));
            return;
        case 1: return node.SetActive(!node.ActiveSelf());
        case 2: return node.Destroy();
        case 3: return FillRandomly(other.AddChild("new"), 1);
        case 4:
            // A node must not be moved below itself, which would close a circle.
            if (!other.IsBelow(node)) node.SetParent(other, {}, PickBelow(3));
            return;
        case 5: return node.GetRectangle().Write(RandomPlacement());
        case 6: return node.GetRectangle().SetPosition({float(PickBelow(50)), 3});
        case 7:
            if (auto* line = node.Find<LinearLayout>()) line->SetEnabled(!line->Enabled());
            return;
    }
}

void Gather(Node& node, std::vector<Node*>& all) {
    // The given node comes first, which the test uses to leave the screen out.
    all.push_back(&node);
    for (Node* const child : node.Children()) Gather(*child, all);
}

void GatherAreas(const Node& node, std::vector<Rect>& all) {
    // Inactive subtrees are left out, so both sides list just the areas that count.
    if (!node.Active()) return;
    const Vector3 place = node.LocalMatrix().origin;
    all.push_back({place.x, place.y, Layout::Size(node, 0), Layout::Size(node, 1)});
    for (const auto& child : node.RawChildren()) GatherAreas(*child, all);
}

std::vector<Rect> LaidOut(const Node& screen) {
    Layout::Update(screen);
    std::vector<Rect> areas;
    GatherAreas(screen, areas);
    return areas;
}
}  // namespace

TEST(RandomLayout, PartialLayoutMatchesAFullOne) {
    for (unsigned seed = 0; seed < 300; ++seed) {
        layoutRandom.seed(seed);
        NodeTree tree;
        Node& screen = tree.CurrentScene().AddChild("Screen");
        screen.AddRectangle().SetSize({1080, 1920});
        for (int i = 0; i < 3; ++i) FillRandomly(screen.AddChild("top"), 4);
        for (int change = 0; change < 12; ++change) {
            std::vector<Node*> all;
            Gather(screen, all);
            // The changes may have destroyed everything below the screen, and then there is
            // nothing left to change.
            if (all.size() < 2) break;
            // Index 0 is the screen, which may receive nodes but must not be changed or destroyed
            // itself.
            ChangeRandomly(*all[std::size_t(1 + PickBelow(int(all.size()) - 1))],
                           *all[std::size_t(PickBelow(int(all.size())))]);
            // Done only now and then, so that layouts also run while destroyed nodes are still in
            // the tree.
            if (PickBelow(3) == 0) tree.DeleteDestroyed();
            // The copy is made before the screen is laid out again and stands beside it, so it's
            // never gathered for changes.
            Node& copy = tree.CurrentScene().Add(screen.Copy());
            ASSERT_EQ(LaidOut(screen), LaidOut(copy))
                << "with seed " << seed << ", change " << change;
            copy.Destroy();
        }
    }
}
