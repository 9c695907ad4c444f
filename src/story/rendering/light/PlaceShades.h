// The shade in a place, as the build has computed it: that of its own things, and that of each look
// of its furniture. All pictures are on one sheet, which is next to the place's template and called
// "shades".
//
//   LightmapData: { PlaceShades: { sheet: "shades" } },
//   Floor: { Sprite: { … }, LightmappedReceiver: {} }
#pragma once
#include "ShadeTable.h"
#include "engine/node/component.h"
#include "foundation/events/event.h"

struct Bitmap;
struct IPropVariationVisualizerEvents;
struct LightmappedSceneData;
class LightmappedRenderer;

class PlaceShades final : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;

    // Adds the shade of a look that has just appeared. If the build hasn't computed any for this
    // look, only logs a warning.
    void ShadeLook(const std::string& look, Node& thing);

private:
    // Reads the sheet's picture, and keeps it while furniture loads, because all furniture appears
    // at once and needs pieces of it.
    std::shared_ptr<const Bitmap> Unpack();
    LightmappedRenderer Read(const ShadeTable::Piece& piece, const Bitmap& pictures) const;

    SharedShadeSheet sheet_;
    std::weak_ptr<const Bitmap> unpacked_;
};

// Adds the shade of furniture when it appears.
class FurnitureShades {
public:
    explicit FurnitureShades(IPropVariationVisualizerEvents& events);

private:
    const Connection variationInstantiated_;
};
