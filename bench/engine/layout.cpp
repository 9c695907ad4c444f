// Measures the layout of a list with 200 rows of 5 elements, as in a dialogue.
#include "engine/node/layout_groups.h"
#include "engine/node/node_tree.h"
#include "ratios.h"

#include <cmath>

namespace {
// Text that wraps. Its letters are half as wide as high.
struct Letters : Component, IMeasured {
    // Ten letters are 150 wide. In a width of 200 they need one line and are 30 high; in a width
    // of 100 they need two and are 60 high.
    Sizes Measure(int axis) override {
        const float width = float(count) * 15;
        if (axis == 0) return {0, width};
        // The lower bound of 30 avoids a division by zero while the owner has no width.
        const float height = 30 * std::ceil(width / std::max(30.0f, Layout::Size(Owner(), 0)));
        return {height, height};
    }
    // Measure reads the owner's width for axis 1, so widths must be settled before heights are
    // asked for.
    bool HeightNeedsWidth() const override { return true; }

    // The layout has to be told, because count is a plain field whose change nobody else reports.
    void Write(int letters) {
        count = letters;
        Owner().LayoutChanged();
    }

    int count = 10;
};

// Builds 200 rows of five nodes: the row, face, name, button and its label. The first layout
// happens here, so the benchmarks only time later updates.
struct Dialog {
    Dialog() {
        screen.AddRectangle().SetSize({1080, 1920});
        Node& rows = screen.AddChild("Rows");
        Placement fitted;
        fitted.anchorLow.y = 1;
        fitted.fitsContent[1] = true;
        rows.GetRectangle().Write(fitted);
        rows.Add<Column>().SetSpacing(8);
        for (int i = 0; i < 200; ++i) AddRow(rows);
        Layout::Update(screen);
    }

    void AddRow(Node& rows) {
        Node& row = rows.AddChild("Row");
        row.GetRectangle().Write({.anchorLow = {0, 1}, .difference = {0, 120}});
        row.Add<Row>().SetMargin({12, 12, 12, 12});
        row.AddChild("Face").GetRectangle().Write({.anchorLow = {1, 1}, .difference = {96, 96}});
        Node& name = row.AddChild("Name");
        name.GetRectangle().Write({.grow = 1});
        // Only the names are kept, not the labels of the buttons, so index 100 is the name in the
        // 101st row.
        labels.push_back(&name.Add<Letters>());
        Node& button = row.AddChild("Button");
        button.GetRectangle().Write({.anchorLow = {1, 1}, .difference = {200, 88}});
        button.AddChild("Label").Add<Letters>();
    }

    // Must stay before screen, which is initialized from it.
    NodeTree tree;
    Node& screen = tree.CurrentScene().AddChild("Screen");
    std::vector<Letters*> labels;
};

void OneLabel(benchmark::State& state) {
    Dialog dialog;
    for (int turn = 0; auto _ : state) {
        // Alternates between 11 and 10 letters, so that each round brings a real change.
        dialog.labels[100]->Write(10 + ++turn % 2);
        Layout::Update(dialog.screen);
    }
}

void Everything(benchmark::State& state) {
    Dialog dialog;
    for (int turn = 0; auto _ : state) {
        dialog.screen.GetRectangle().SetSize({1080 + float(++turn % 2), 1920});
        Layout::Update(dialog.screen);
    }
}

void Nothing(benchmark::State& state) {
    Dialog dialog;
    for (auto _ : state) Layout::Update(dialog.screen);
}

BENCHMARK(OneLabel);
BENCHMARK(Everything);
BENCHMARK(Nothing);
}  // namespace

const std::vector<Ratio> ratios{
    {"layout of 1,000 elements: one changed label against everything", "OneLabel", "Everything",
     0.1},
    {"  nothing changed against one changed label", "Nothing", "OneLabel", 0.02}};
