// Finds places for what widgets show, far away from the story's place and from each other.
#pragma once
#include "foundation/values/vector.h"

#include <map>
#include <vector>

class CharacterWidget;

// Places scenes side by side.
class OriginCalculator {
public:
    OriginCalculator(Vector3 origin, Vector3 delta)
        : origin_(origin), delta_(delta), nextOrigin_(origin) {}

    Vector3 GetNewOrigin() {
        const Vector3 taken = nextOrigin_;
        nextOrigin_ = taken + delta_;
        return taken;
    }
    void Reset() { nextOrigin_ = origin_; }

private:
    const Vector3 origin_, delta_;
    Vector3 nextOrigin_;
};

// Places people below each other, each in the highest free slot.
class CharacterWidgetOriginCalculater {
public:
    Vector3 RegisterAndGetOrigin(const CharacterWidget& widget);
    void Unregister(const CharacterWidget& widget) { slots_.erase(&widget); }

private:
    std::map<const CharacterWidget*, int> slots_;  // slots start at 1
};

// Gives each widget a layer of its own. If there aren't enough, the last layer is shared.
class LayerIndexProvider {
public:
    LayerIndexProvider(int first, int last)
        : firstLayer_(first), users_(std::size_t(last - first + 1)) {}

    int GetNextLayerIndex();
    void ReleaseLayer(int layer) { --users_[std::size_t(layer - firstLayer_)]; }

private:
    const int firstLayer_;
    std::vector<int> users_;  // number of widgets on each layer
};
