// Everything that a camera sees in the current tree, in the order in which it's drawn. Touches are
// found with such a list too, so they hit what is visibly in front.
#pragma once
#include "engine/draw/texture.h"
#include "visible.h"

#include <cstdint>
#include <span>
#include <vector>

class Camera;
class Component;
class Node;
class Renderer;

class VisibleList {
public:
    VisibleList();
    ~VisibleList();

    struct Element {
        IVisible* visible;
        Component* component;
        Matrix transform;  // of its node
        DrawState state;
    };

    void Collect(const Camera& camera);
    // Collects what the camera would see with other layers and on other pixels.
    void Collect(const Camera& camera, std::uint32_t layers, const Rect& pixels);
    // Collects what the camera would see from another view, without some nodes and everything below
    // them.
    void Collect(const Camera& camera, const View& view, std::uint32_t layers,
                 std::span<Node* const> without);
    std::vector<const Element*> FromFrontToBack() const;
    // False if this position, in world coordinates, is outside the screen or hidden by a clip.
    bool Shows(const Element& element, Vector3 place) const;
    // The pixels that an area in the element's coordinates covers on the screen; empty if it can't
    // be seen.
    Rect PixelsOf(const Element& element, const Rect& area);

    // Makes the camera's triangles. The result is valid until the next call to Collect. If
    // "instead" is given, it replaces the material of solid meshes.
    const DrawList& Draw(Renderer& renderer, const Material* instead = nullptr);

private:
    friend class DrawScope;

    struct Item {
        Sorting sorting;
        float distance = 0;
        int group = -1;  // index of a group; -1: it's a single element
        Element element{};
    };
    struct Group {
        std::vector<Item> items;
        int outer = -1;  // index of the group around it
        SortBy by = SortBy::Distance;
        float alpha = 1;  // below 1, it fades as a whole
    };
    // A shape that is drawn into a target before the camera draws.
    struct Mask {
        IVisible* shape;
        Matrix transform;
        Rect area;
        DrawState state;
        TemporaryTarget target;
    };

    void CollectFrom(Node* node, const View& view, std::uint32_t layers);
    void CollectBelow(Node& node, const DrawScope& above);
    void Fade(DrawScope& scope, const DrawScope& above);
    void Add(IVisible& visible, Component& component, const DrawScope& scope);
    int StartGroup(int outer, Sorting place, SortBy by, const Matrix& matrix);
    int AddMask(const DrawScope& scope, const Rect& area, IVisible& shape);
    void Sort(Group& group);
    void AddElements(const Group& group, std::vector<const Element*>& all) const;

    void DrawMask(const Mask& mask, Renderer& renderer);
    void DrawGroup(const Group& group, DrawList& list, Renderer& renderer);
    void DrawOffscreen(const Group& group, float distance, DrawList& list, Renderer& renderer);

    DrawList list_;
    std::uint32_t layers_ = 0;
    std::span<Node* const> without_;
    std::vector<Group> groups_;
    int groupCount_ = 0;  // in use; the others are kept for their memory
    std::vector<Mask> masks_;
    std::vector<TemporaryTarget> offscreenTargets_;
};
