#include "visible_list.h"

#include "camera.h"
#include "engine/draw/fog.h"
#include "engine/draw/renderer.h"
#include "engine/node/guard.h"
#include "engine/node/node_tree.h"
#include "foundation/collections/contains.h"

#include <algorithm>
#include <cmath>

// ---------------------------------------------------------------- what nodes pass on
void DrawScope::StartGroup(Sorting place, SortBy by) {
    group_ = list_.StartGroup(group_, place, by, transform_);
}

void DrawScope::StartGroupOutside(Sorting place, SortBy by) {
    const int outer = list_.groups_[std::size_t(group_)].outer;
    group_ = list_.StartGroup(outer < 0 ? group_ : outer, place, by, transform_);
}

void DrawScope::ClipBelow(const Rect& area) {
    clipBelow_ = list_.list_.AddClip(clipBelow_, transform_, area);
}

void DrawScope::MaskBelow(const Rect& area, IVisible& shape) {
    ClipBelow(area);
    maskBelow_ = list_.AddMask(*this, area, shape);
}

// ---------------------------------------------------------------- collecting
VisibleList::VisibleList() = default;
VisibleList::~VisibleList() = default;

void VisibleList::Collect(const Camera& camera) {
    Collect(camera, camera.layers, camera.GetView().Pixels());
}

void VisibleList::Collect(const Camera& camera, std::uint32_t layers, const Rect& pixels) {
    CollectFrom(camera.RootNode(), camera.GetView().StretchedTo(pixels), layers);
    if (camera.seesFog) list_.SetFog(sceneFog);
}

void VisibleList::Collect(const Camera& camera, const View& view, std::uint32_t layers,
                          std::span<Node* const> without) {
    without_ = without;
    CollectFrom(camera.RootNode(), view, layers);
    without_ = {};
}

void VisibleList::CollectFrom(Node* node, const View& view, std::uint32_t layers) {
    list_.Start(view);
    layers_ = layers;
    groupCount_ = 0;
    masks_.clear();
    offscreenTargets_.clear();
    DrawScope top(*this);
    top.group_ = StartGroup(-1, {}, SortBy::Distance, {});
    if (node) {
        if (node->Parent()) top.transform_ = node->Parent()->WorldMatrix();
        CollectBelow(*node, top);
    }
    for (int i = 0; i < groupCount_; ++i) Sort(groups_[std::size_t(i)]);
}

void VisibleList::CollectBelow(Node& node, const DrawScope& above) {
    if (node.IsDestroyed() || !node.Active()) return;
    if (!without_.empty() && Contains(without_, &node)) return;
    DrawScope scope = above;
    scope.transform_ = above.transform_ * node.LocalMatrix();
    scope.clip_ = above.clipBelow_;
    scope.mask_ = above.maskBelow_;
    for (const auto& component : node.Components())
        if (component->Running())
            if (auto* const handing = As<IDrawScope>(*component))
                Guard("ApplyTo", *component, [&] { handing->ApplyTo(scope); });
    if (scope.alpha * scope.wholeAlpha_ <= 0) return;
    if (scope.wholeAlpha_ < 1) Fade(scope, above);
    const bool shares = scope.layer_ >= 0 && node.FindRectangle();
    if (layers_ >> (shares ? scope.layer_ : node.layer) & 1)
        for (const auto& component : node.Components())
            if (component->Running())
                if (auto* const visible = As<IVisible>(*component))
                    Add(*visible, *component, scope);
    for (const auto& child : node.RawChildren()) CollectBelow(*child, scope);
}

// Fades the node's own group. If it has none, starts one.
void VisibleList::Fade(DrawScope& scope, const DrawScope& above) {
    if (scope.group_ == above.group_) scope.StartGroup({}, groups_[std::size_t(above.group_)].by);
    groups_[std::size_t(scope.group_)].alpha = scope.alpha * scope.wholeAlpha_;
    scope.alpha = scope.wholeAlpha_ = 1;
}

void VisibleList::Add(IVisible& visible, Component& component, const DrawScope& scope) {
    groups_[std::size_t(scope.group_)].items.push_back(
        {visible.GetSorting(),
         list_.GetView().Distance(scope.transform_.origin),
         -1,
         {&visible,
          &component,
          scope.transform_,
          {scope.alpha, scope.clip_, scope.mask_, scope.isOrnament}}});
}

int VisibleList::StartGroup(int outer, Sorting place, SortBy by, const Matrix& matrix) {
    const int number = groupCount_++;
    if (std::size_t(groupCount_) > groups_.size()) groups_.emplace_back();
    Group& group = groups_[std::size_t(number)];
    group.items.clear();
    group.outer = outer;
    group.by = by;
    group.alpha = 1;
    if (outer >= 0)
        groups_[std::size_t(outer)].items.push_back(
            {place, list_.GetView().Distance(matrix.origin), number, {}});
    return number;
}

// Most groups are already sorted: a screen is one group in the order of its tree.
void VisibleList::Sort(Group& group) {
    const auto before = [by = group.by](const Item& a, const Item& b) {
        if (a.sorting != b.sorting) return a.sorting < b.sorting;
        return by == SortBy::Distance && a.distance > b.distance;
    };
    if (!std::ranges::is_sorted(group.items, before)) std::ranges::stable_sort(group.items, before);
}

std::vector<const VisibleList::Element*> VisibleList::FromFrontToBack() const {
    std::vector<const Element*> all;
    if (groupCount_) AddElements(groups_[0], all);
    std::ranges::reverse(all);
    return all;
}

void VisibleList::AddElements(const Group& group, std::vector<const Element*>& all) const {
    for (const Item& item : group.items)
        if (item.group < 0)
            all.push_back(&item.element);
        else
            AddElements(groups_[std::size_t(item.group)], all);
}

bool VisibleList::Shows(const Element& element, Vector3 place) const {
    return list_.IsInside(element.state.clip, place);
}

Rect VisibleList::PixelsOf(const Element& element, const Rect& area) {
    const std::size_t first = list_.Indices().size();
    list_.StartElement(element.transform, element.state);
    list_.Quad(area, Rect(), 0);
    return list_.PixelBounds(first, list_.Indices().size());
}

// ---------------------------------------------------------------- drawing
const DrawList& VisibleList::Draw(Renderer& renderer, const Material* instead) {
    for (const Mask& mask : masks_) DrawMask(mask, renderer);
    if (groupCount_) DrawGroup(groups_[0], list_, renderer);
    if (instead) list_.SetSolidMaterials(*instead);
    return list_;
}

void VisibleList::DrawGroup(const Group& group, DrawList& list, Renderer& renderer) {
    for (const Item& item : group.items) {
        if (item.group < 0) {
            const Element& element = item.element;
            list.StartElement(element.transform, element.state);
            Guard("Draw", *element.component, [&] { element.visible->Draw(list); });
            continue;
        }
        const Group& inner = groups_[std::size_t(item.group)];
        if (inner.alpha < 1)
            DrawOffscreen(inner, item.distance, list, renderer);
        else
            DrawGroup(inner, list, renderer);
    }
}

// Draws only the part of the screen that the group covers. The target's size is rounded up, so that
// it can be reused while the group moves and grows.
void VisibleList::DrawOffscreen(const Group& group, float distance, DrawList& list,
                                Renderer& renderer) {
    DrawList aside;
    aside.StartFrom(list);
    DrawGroup(group, aside, renderer);
    const View& view = list.GetView();
    const Rect area = aside.PixelBounds();
    if (area.width < 1 || area.height < 1) return;
    const auto rounded = [](float length) { return (int(length) + 127) / 128 * 128; };
    const int width = rounded(area.width), height = rounded(area.height);
    offscreenTargets_.push_back(TakeTarget(width, height, {.depth = !aside.SolidMeshes().empty()}));
    const Target& target = *offscreenTargets_.back();
    aside.SetView(view.PartOf(area));
    renderer.Draw(aside, &target);

    const Vector3 corner = view.ScreenToWorld({area.Low(), distance});
    const Vector3 right = view.ScreenToWorld({area.BottomRight(), distance});
    const Vector3 up = view.ScreenToWorld({area.TopLeft(), distance});
    list.StartElement({right - corner, up - corner, {}, corner}, {.alpha = group.alpha});
    const Vector2 used{area.width / float(width), area.height / float(height)};
    list.Quad({0, 0, 1, 1}, target, {}, {0, 1 - used.y, used.x, used.y});
}

int VisibleList::AddMask(const DrawScope& scope, const Rect& area, IVisible& shape) {
    list_.StartElement(scope.transform_, {1, scope.clipBelow_, 0});
    if (!Renderer::Current() || !list_.Sees(area)) return scope.maskBelow_;
    const float pixels = list_.GetView().GridOf(scope.transform_).pixelsPerUnit;
    const auto length = [pixels](float units) {
        return int(std::clamp(ceilf(units * pixels), 1.0f, 2048.0f));
    };
    const DrawState outer{1, 0, scope.maskBelow_};
    masks_.push_back({&shape, scope.transform_, area, outer,
                      TakeTarget(length(area.width), length(area.height))});
    return list_.AddMask(*masks_.back().target, scope.transform_, area);
}

void VisibleList::DrawMask(const Mask& mask, Renderer& renderer) {
    DrawList list;
    list.StartFrom(list_);
    const Vector2 middle = mask.area.Middle();
    const Matrix camera = mask.transform * Matrix::From({middle, -1});
    const Rect pixels{0, 0, float(mask.target->Width()), float(mask.target->Height())};
    list.SetView(
        {camera, Projection::Orthographic(mask.area.width, mask.area.height, 0, 2), pixels});
    list.StartElement(mask.transform, mask.state);
    Guard("Draw", "A mask", [&] { mask.shape->Draw(list); });
    renderer.Draw(list, mask.target.get());
}
