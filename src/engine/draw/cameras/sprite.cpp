#include "sprite.h"

#include <algorithm>

static std::vector<std::string> sortingLayers{"Default"};

static int NumberOf(std::string_view layer) {
    return int(std::ranges::find(sortingLayers, layer) - sortingLayers.begin());
}

void SetSortingLayers(std::vector<std::string> names) { sortingLayers = std::move(names); }

std::string ToText(SortingLayer layer) {
    const auto place = std::size_t(layer.number + NumberOf("Default"));
    return place < sortingLayers.size() ? sortingLayers[place] : std::string();
}

bool FromText(std::string_view name, SortingLayer& layer) {
    const int place = NumberOf(name);
    if (place == int(sortingLayers.size())) return false;
    layer.number = place - NumberOf("Default");
    return true;
}

void Sprite::Members(MemberList& m) {
    m("picture", picture);
    m("width", size.x);
    m("height", size.y);
    m("tint", tint);
    m("flipAcross", flipAcross);
    m("flipDown", flipDown);
    m("blend", blend);
    m("layer", layer);
    m("order", order);
    m("material", material);
}

Rect Sprite::Area() const {
    const Vector2 whole = picture && size == Vector2{} ? picture->size : size;
    return {-whole.x / 2, -whole.y / 2, whole.x, whole.y};
}

void Sprite::Draw(DrawList& list) {
    if (!picture) return;
    if (lightmap) list.LightBy(*lightmap, Area());
    if (flipAcross || flipDown)
        list.Move(Matrix::From({}, {}, {flipAcross ? -1.0f : 1, flipDown ? -1.0f : 1, 1}));
    list.SetMaterial(material.get());
    list.SetBlend(blend);
    DrawPicture(list, *picture, Area(), tint);
}

void SortingGroup::Members(MemberList& m) {
    m("layer", layer);
    m("order", order);
}

void SortingGroup::ApplyTo(DrawScope& scope) {
    scope.StartGroup({layer.number, order}, SortBy::Distance);
}
