// Many named sprites on one texture. An atlas is in a file of its own:
//
//   { world: true, UIAtlas: { pictures: ["parts", "icons"] } }
//
// This one has all pictures in these folders, under their own names. Other atlases list each sprite
// with its area and its picture.
#pragma once
#include "UIMaterial.h"
#include "engine/node/checking_content.h"
#include "engine/node/component.h"
#include "foundation/events/event.h"
#include "ui/toolkit/elements/UIAsset.h"

#include <optional>
#include <vector>

// Pixels are counted from the upper left corner, texture coordinates from the lower left one.
NAMED_ENUM(UIAtlasCoordinates, Pixels, TexCoords)

class UIAtlas : public Component, public ICheckedContent {
public:
    using Coordinates = UIAtlasCoordinates;

    // Everything between the two rectangles is the border, which keeps its width.
    struct Sprite {
        std::string name = "Vellum Bug";
        Rect outer{0, 0, 1, 1}, inner{0, 0, 1, 1};
        bool rotated = false;
        float pixelSizeFactor = 1;
        bool halfSpriteX = false, halfSpriteY = false;  // the other half is its mirror image
        Rect adjustments;
        // Paddings are fractions of the sprite's size.
        float paddingLeft = 0, paddingRight = 0, paddingTop = 0, paddingBottom = 0;
        const Picture* picture = nullptr;  // its pixels; null: the picture with this name

        void Members(MemberList& m);
        bool HasPadding() const {
            return paddingLeft != 0 || paddingRight != 0 || paddingTop != 0 || paddingBottom != 0;
        }
    };
    using SharedSprite = std::shared_ptr<const Sprite>;
    using Sprites = std::vector<Sprite>;

    void Members(MemberList& m) override;
    void OnMembersRead() override;
    std::string FindError() const override;

    // ---- this atlas's own
    const UIMaterial* Material() const { return materials_.empty() ? nullptr : &materials_[0]; }
    void SetMaterial(UIMaterial material);
    const std::vector<UIMaterial>& Materials() const { return materials_; }
    void SetMaterials(std::vector<UIMaterial> materials) { materials_ = std::move(materials); }

    // ---- of its replacement, if it has one
    const UIMaterial* SpriteMaterial() const { return FinalReplacement().Material(); }
    void SetSpriteMaterial(UIMaterial material);
    bool PremultipliedAlpha() const;
    const Sprites& SpriteList() const { return *FinalReplacement().sprites_; }
    void SetSpriteList(Sprites sprites);
    const std::vector<std::string>& PathList() const { return FinalReplacement().paths_; }
    void SetPathList(std::vector<std::string> paths) {
        FinalReplacement().paths_ = std::move(paths);
    }
    const IUITexture* Texture() const;
    Coordinates GetCoordinates() const { return FinalReplacement().coordinates_; }
    void SetCoordinates(Coordinates coordinates);
    float PixelSize() const { return FinalReplacement().pixelSize_; }
    void SetPixelSize(float size);  // from 0.25 to 4
    int Padding() const { return FinalReplacement().padding_; }
    void SetPadding(int padding);  // from 0 to 8
    bool Trimming() const { return FinalReplacement().trimming_; }
    void SetTrimming(bool trimming) { Set(FinalReplacement().trimming_, trimming); }
    bool UseVellumPacker() const { return FinalReplacement().useVellumPacker_; }
    void SetUseVellumPacker(bool use) { Set(FinalReplacement().useVellumPacker_, use); }
    bool ForceSquare() const { return FinalReplacement().forceSquare_; }
    void SetForceSquare(bool force) { Set(FinalReplacement().forceSquare_, force); }

    SharedSprite GetSprite(std::string_view name) const;  // the first with this name, or null
    std::vector<std::string> GetListOfSprites() const;
    // The sprite with the name `match`, ignoring case. If there's none, all sprites whose names
    // contain every word of `match`.
    std::vector<std::string> GetListOfSprites(std::string_view match) const;
    static int CompareString(std::string_view a, std::string_view b);

    // ---- another atlas that replaces this one
    UIAtlas* Replacement() const { return replacement_.Get(); }
    void SetReplacement(UIAtlas* atlas);
    const UIAtlas& FinalReplacement() const;
    UIAtlas& FinalReplacement() {
        return const_cast<UIAtlas&>(std::as_const(*this).FinalReplacement());
    }
    bool References(const UIAtlas* atlas) const;
    static bool CheckIfRelated(const UIAtlas* a, const UIAtlas* b);

    // Makes all active sprites of this atlas update.
    void MarkAsDirty();
    static inline Event<const UIAtlas&> Changed;  // for its other users, such as fonts

    // The atlas in the toolkit's settings; may be null.
    static UIAtlas* Default();

private:
    class Sheet;
    template <class T> void Set(T& member, const T& value) {
        if (member == value) return;
        member = value;
        MarkAsDirty();
    }
    void AddPictures();
    void AddPicture(const Picture& picture, Vector2 place);
    void AddBorderOf(const std::string& name, const Rect& outer, const Rect& inner);
    Rect OnTexture(const Rect& rect) const;
    void MakeSheet();

    std::vector<UIMaterial> materials_;
    std::vector<std::string> paths_;
    std::vector<std::string> pictures_;  // folders
    std::shared_ptr<Sprites> sprites_ = std::make_shared<Sprites>();
    Coordinates coordinates_ = Coordinates::TexCoords;
    float pixelSize_ = 1;
    UIAsset<UIAtlas> replacement_;
    int padding_ = 0;
    bool trimming_ = false, useVellumPacker_ = false, forceSquare_ = false;
    mutable std::optional<bool> premultipliedAlpha_;  // empty until it's first needed
    Vector2 size_;                                    // of its texture, in pixels
    std::shared_ptr<Sheet> sheet_;
};
