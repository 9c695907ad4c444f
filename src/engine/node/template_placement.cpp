// Reads the place of a canvas element in a template: { top: 0, height: 120 }.
#include "foundation/records/json_text.h"
#include "rectangle.h"
#include "template_builder.h"

#include <charconv>
#include <optional>

namespace {
// A number, or "fit" for as large as the content.
struct LengthText {
    float number = 0;
    bool fit = false;
};

std::string ToText(const LengthText& length) {
    return length.fit ? "fit" : std::to_string(length.number);
}

bool FromText(std::string_view text, LengthText& length) {
    length = {0, text == "fit"};
    const char* const end = text.data() + text.size();
    return length.fit || std::from_chars(text.data(), end, length.number).ptr == end;
}

struct PlacementText {
    std::optional<float> left, right, top, bottom, x, y, grow;
    std::optional<LengthText> width, height;
    std::optional<bool> free;
    std::vector<float> pivot;

    void Members(MemberList& m) {
        m("left", left);
        m("right", right);
        m("top", top);
        m("bottom", bottom);
        m("width", width);
        m("height", height);
        m("x", x);
        m("y", y);
        m("grow", grow);
        m("free", free);
        m("pivot", pivot);
    }
};

// Everything written along one axis.
struct AxisText {
    std::optional<float> low, high, shift;
    std::optional<LengthText> size;
};

void WriteAxis(const AxisText& text, int axis, Placement& placement) {
    auto [low, high, shift, size] = text;
    if (!low && !high && !shift && !size) return;  // stays as it was
    const bool hasSize = placement.anchorLow[axis] == placement.anchorHigh[axis];
    if (!size && hasSize && !(low && high))  // keep the template's size; only the side is new
        size = LengthText{placement.difference[axis], placement.fitsContent[axis]};
    float start = 0;
    if (size) {
        const float side = low ? 0 : high ? 1 : 0.5f;
        placement.anchorLow[axis] = placement.anchorHigh[axis] = side;
        placement.difference[axis] = size->number;
        start = low.value_or(0) - high.value_or(0) + shift.value_or(0) - size->number * side;
    } else {
        placement.anchorLow[axis] = 0;
        placement.anchorHigh[axis] = 1;
        placement.difference[axis] = -low.value_or(0) - high.value_or(0);
        start = low.value_or(0) + shift.value_or(0);
    }
    placement.fitsContent[axis] = size && size->fit;
    placement.position[axis] = start + placement.pivot[axis] * placement.difference[axis];
}

void WritePivot(Vector2 pivot, Placement& placement) {
    placement.position += (pivot - placement.pivot) * placement.difference;
    placement.pivot = pivot;
}
}  // namespace

std::vector<std::string> ReadPlacement(JsonText::Entry entry, Placement& placement) {
    std::vector<std::string> problems;
    PlacementText text;
    entry.Read(memberType<PlacementText>, &text, problems);
    const AxisText axes[] = {{text.left, text.right, text.x, text.width},
                             {text.bottom, text.top, text.y, text.height}};
    const auto tell = [&](const char* what) {
        problems.push_back("line " + std::to_string(entry.Line()) + ", place: " + what);
    };
    for (const AxisText& axis : axes) {
        if (axis.low && axis.high && axis.size) tell("both sides and a size can't be combined");
        if (axis.shift && (axis.low || axis.high))
            tell("x and y are measured from the middle and can't be combined with a side");
    }
    if (text.pivot.size() == 2)
        WritePivot({text.pivot[0], text.pivot[1]}, placement);
    else if (!text.pivot.empty())
        tell("the pivot needs two numbers");
    WriteAxis(axes[0], 0, placement);
    WriteAxis(axes[1], 1, placement);
    placement.grow = text.grow.value_or(placement.grow);
    placement.free = text.free.value_or(placement.free);
    return problems;
}
