// All that a camera sees, found in the tree as it stands now, and who lies in front. Drawing and
// touch ask the same list.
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
        Matrix place;  // of its node
        DrawState state;
    };

    void Collect(const Camera& camera);
    // What the camera would see on other layers, and on other pixels.
    void Collect(const Camera& camera, std::uint32_t layers, const Rect& pixels);
    // … from elsewhere, without some nodes and all below them.
    void Collect(const Camera& camera, const View& view, std::uint32_t layers,
                 std::span<Node* const> without);
    std::vector<const Element*> FromFrontToBack() const;
    // Whether no clip hides this place in the world.
    bool Shows(const Element& element, Vector3 place) const;
    // Where on the screen an area of the element's own coordinates is seen; empty: nowhere.
    Rect PixelsOf(const Element& element, const Rect& area);

    // Makes the camera's triangles. The list may be drawn until this one collects again.
    // The material takes the place of those of all solid meshes.
    const DrawList& Draw(Renderer& renderer, const Material* instead = nullptr);

private:
    friend class DrawScope;

    struct Item {
        Sorting sorting;
        float distance = 0;
        int group = -1;  // a whole group in place of an element
        Element element{};
    };
    struct Group {
        std::vector<Item> items;
        int outer = -1;  // the group around it
        SortBy by = SortBy::Distance;
        float alpha = 1;  // less than 1: it fades as one picture
    };
    // A shape that is drawn before the camera starts.
    struct Mask {
        IVisible* shape;
        Matrix place;
        Rect area;
        DrawState state;
        TemporaryTarget target;
    };

    void CollectFrom(Node* node, const View& view, std::uint32_t layers);
    void Walk(Node& node, const DrawScope& above);
    void Fade(DrawScope& scope, const DrawScope& above);
    void Add(IVisible& visible, Component& component, const DrawScope& scope);
    int StartGroup(int outer, Sorting place, SortBy by, const Matrix& matrix);
    int AddMask(const DrawScope& scope, const Rect& area, IVisible& shape);
    void Sort(Group& group);
    void AddElements(const Group& group, std::vector<const Element*>& all) const;

    void DrawMask(const Mask& mask, Renderer& renderer);
    void DrawGroup(const Group& group, DrawList& list, Renderer& renderer);
    void DrawAside(const Group& group, float distance, DrawList& list, Renderer& renderer);

    DrawList list_;
    std::uint32_t layers_ = 0;
    std::span<Node* const> without_;
    std::vector<Group> groups_;
    int groupCount_ = 0;  // the others only keep their memory
    std::vector<Mask> masks_;
    std::vector<TemporaryTarget> asides_;
};
