#include "figure_data.h"

#include "engine/files/archive.h"
#include "engine/node/templates.h"
#include "foundation/collections/contains.h"
#include "foundation/text/format.h"

#include <algorithm>

Matrix PartPose::TransformAbout(Vector2 pivot) const {
    Matrix around =
        Matrix::From(pivot + place, Quaternion::FromAngles({0, 0, turn}), {scale.x, scale.y, 1});
    around.origin = around.origin - around.Direction(pivot);
    return around;
}

// ---------------------------------------------------------------- members
void FigurePart::Members(MemberList& m) {
    m("name", name);
    m("on", on, "The part that it is attached to");
    m("picture", rest.picture, "Default: the drawing's layer with this name");
    m("place", rest.place, "Offset from where it is drawn");
    m("turn", rest.turn);
    m("scale", rest.scale);
    m("colour", rest.colour);
}

void PartMotion::ColourKey::Members(MemberList& m) {
    m("time", time);
    m("colour", colour);
}

void PartMotion::PictureKey::Members(MemberList& m) {
    m("time", time);
    m("picture", picture);
}

void PartMotion::Members(MemberList& m) {
    m("part", part);
    m("x", x);
    m("y", y);
    m("turn", turn, "Degrees");
    m("width", width, "A factor");
    m("height", height);
    m("size", size, "A factor for both");
    m("colours", colours);
    m("pictures", pictures);
}

void FigureEvent::Members(MemberList& m) {
    m("time", time);
    m("name", name);
}

void FigureAnimation::Members(MemberList& m) {
    m("length", length, "Seconds; default: up to the last key or event");
    m("moves", moves);
    m("events", events);
}

void FigureAnimation::OnMembersRead() {
    std::ranges::stable_sort(events, {}, &FigureEvent::time);
    if (length > 0) return;
    for (const PartMotion& motion : moves) length = std::max(length, motion.Length());
    if (!events.empty()) length = std::max(length, events.back().time);
}

void FigureData::Members(MemberList& m) {
    m("drawing", drawing);
    m("parts", parts);
    m("skins", skins);
    m("animations", animations);
    ResolveNames(m);
}

bool FromText(std::string_view path, FigureName& figure, MemberList& list) {
    figure = {std::string(path), nullptr};
    if (!path.empty())
        figure.data = Templates::Current().FindData<FigureData>("Figures/" + figure.path, list);
    return true;  // the error has been reported
}

// ---------------------------------------------------------------- parts
int FigureData::FindPart(std::string_view name) const {
    const auto found = std::ranges::find(parts, name, &FigurePart::name);
    return found == parts.end() ? -1 : int(found - parts.begin());
}

void FigureData::ResolveNames(MemberList& m) {
    const std::string layers = ArchiveReadScope::PathOf(drawing, ".svg") + "/";
    const auto find = [&](const std::string& name) {
        const int part = FindPart(name);
        if (part < 0) m.ReportError(Format("there is no part \"{0}\"", name));
        return part;
    };
    for (FigurePart& part : parts) {
        part.parent = part.on.empty() ? -1 : find(part.on);
        if (part.rest.picture || drawing.empty()) continue;
        part.rest.picture = FindPicture(layers + part.name);
        if (!part.rest.picture)
            m.ReportError(Format("\"{0}\" has no layer \"{1}\" with a pivot", drawing, part.name));
    }
    for (auto& [name, animation] : animations)
        for (PartMotion& motion : animation.moves) motion.index = find(motion.part);
    for (const auto& [name, skin] : skins)
        for (const auto& [part, picture] : skin) find(part);
    SortParts(m);
}

void FigureData::SortParts(MemberList& m) {
    parentsFirst.clear();
    const auto isSorted = [&](int part) { return part < 0 || Contains(parentsFirst, part); };
    for (std::size_t before = parts.size() + 1; before != parentsFirst.size();) {
        before = parentsFirst.size();
        for (int i = 0; i < int(parts.size()); ++i)
            if (!isSorted(i) && isSorted(parts[std::size_t(i)].parent)) parentsFirst.push_back(i);
    }
    for (int i = 0; i < int(parts.size()); ++i)
        if (!isSorted(i))
            return m.ReportError(Format("the parts {0} are attached in a circle", FindCycle(i)));
}

// The names of the parts in a circle. The given part is in it, or attached to it.
std::string FigureData::FindCycle(int part) const {
    const auto parentOf = [this](int i) { return parts[std::size_t(i)].parent; };
    for (std::size_t i = 0; i < parts.size(); ++i) part = parentOf(part);
    std::string names;
    const int first = part;
    do names += (names.empty() ? "\"" : ", \"") + parts[std::size_t(part)].name + "\"";
    while ((part = parentOf(part)) != first);
    return names;
}

// ---------------------------------------------------------------- motion
namespace {
// The last key at or before the time, or else the first key.
template <class Key> std::size_t KeyAt(const std::vector<Key>& keys, float time) {
    const auto after = std::ranges::upper_bound(keys, time, {}, &Key::time);
    return std::size_t(std::max(after - keys.begin(), std::ptrdiff_t(1)) - 1);
}

Colour ColourAt(const std::vector<PartMotion::ColourKey>& keys, float time) {
    const std::size_t i = KeyAt(keys, time);
    if (i + 1 == keys.size() || time <= keys[i].time) return keys[i].colour;
    const float length = keys[i + 1].time - keys[i].time;
    return LerpNoClamp(keys[i].colour, keys[i + 1].colour, (time - keys[i].time) / length);
}
}  // namespace

void PartMotion::Apply(PartPose& pose, float time) const {
    const auto write = [time](const Curve& curve, float& value) {
        if (!curve.Empty()) value = curve(time);
    };
    write(x, pose.place.x);
    write(y, pose.place.y);
    write(turn, pose.turn);
    write(size, pose.scale.x);
    write(size, pose.scale.y);
    write(width, pose.scale.x);
    write(height, pose.scale.y);
    if (!colours.empty()) pose.colour = ColourAt(colours, time);
    if (!pictures.empty()) pose.picture = pictures[KeyAt(pictures, time)].picture;
}

float PartMotion::Length() const {
    float length = 0;
    for (const Curve* const curve : {&x, &y, &turn, &width, &height, &size})
        length = std::max(length, curve->Duration());
    if (!colours.empty()) length = std::max(length, colours.back().time);
    if (!pictures.empty()) length = std::max(length, pictures.back().time);
    return length;
}
