/*
 * Keeps a list of named sprites, and a Sheet that tells which picture lies at a point of the
 * atlas. After the members are read, AddPictures packs the listed folders into rows, if there are
 * some, and MakeSheet then links the sprites' areas to pictures and gives the sheet to the
 * materials. An atlas can be replaced by another, so accessors such as GetSprite and SetPadding
 * work on FinalReplacement, the end of that chain. When Set changes a value, it calls MarkAsDirty,
 * which refreshes the sprites of related atlases.
 */
#include "UIAtlas.h"

#include "UISprite.h"
#include "engine/draw/picture.h"
#include "engine/draw/picture_folders.h"
#include "engine/node/find_original.h"
#include "engine/node/node_tree.h"
#include "foundation/text/strings.h"
#include "ui/toolkit/elements/CompareNames.h"
#include "ui/toolkit/elements/UIProjectSettings.h"

#include <algorithm>
#include <bit>
#include <cmath>

// Where each picture is on the atlas's texture. That texture doesn't really exist: the pixels are
// in the same pages as those of all other pictures.
class UIAtlas::Sheet : public IUITexture {
public:
    Vector2 size;
    struct Place {
        Rect area;
        const Picture* picture;
    };
    // In texture coordinates, whatever coordinates_ says, and in the order of the sprites.
    std::vector<Place> places;

    Vector2 Size() const override { return size; }
    UISource Find(Vector2 at) const override {
        // Edges count as inside, and the first match wins, so a point on an edge that two areas
        // share belongs to the earlier one.
        for (const auto& [area, picture] : places)
            if (at.x >= area.x && at.y >= area.y && at.x <= area.x + area.width &&
                at.y <= area.y + area.height)
                return {.picture = picture, .area = area};
        return {};
    }
};

void UIAtlas::Sprite::Members(MemberList& m) {
    m("name", name);
    m("outer", outer);
    m("inner", inner);
    m("rotated", rotated);
    m("pixelSizeFactor", pixelSizeFactor);
    m("halfSpriteX", halfSpriteX);
    m("halfSpriteY", halfSpriteY);
    m("adjustments", adjustments);
    m("paddingLeft", paddingLeft);
    m("paddingRight", paddingRight);
    m("paddingTop", paddingTop);
    m("paddingBottom", paddingBottom);
    m("picture", picture);
}

void UIAtlas::Members(MemberList& m) {
    m("materials", materials_);
    m("paths", paths_);
    m("pictures", pictures_, "Folders whose pictures it has");
    m("sprites", *sprites_);
    m("coordinates", coordinates_);
    m("size", size_, "Size of its texture, in pixels");
    m("pixelSize", pixelSize_);
    m("replacement", replacement_);
    m("padding", padding_);
    m("trimming", trimming_);
    m("useVellumPacker", useVellumPacker_);
    m("forceSquare", forceSquare_);
}

void UIAtlas::OnMembersRead() {
    // Has to run before MakeSheet, which uses the sprites, size and coordinates set here. Sprites
    // listed in the file are dropped in favour of the folders.
    if (!pictures_.empty()) AddPictures();
    MakeSheet();
}

std::string UIAtlas::FindError() const {
    if (replacement_.IsBroken()) return "\"replacement\" must name an atlas";
    // Needs the sheet, so OnMembersRead must have run. MakeSheet leaves out sprites without a
    // picture, which is what the lookup at the middle is for.
    for (const Sprite& sprite : *sprites_)
        if (sheet_->Find(OnTexture(sprite.outer).Middle()).IsNothing())
            return "there is no picture \"" + sprite.name + "\"";
    return {};
}

// ---------------------------------------------------------------- pictures
// Places the pictures in rows with small gaps. The sides of the texture are powers of two, so that
// all coordinates are exact.
void UIAtlas::AddPictures() {
    constexpr float gap = 2, longestRow = 2048;
    coordinates_ = Coordinates::Pixels;
    sprites_->clear();
    Vector2 place, used;
    for (const std::string& folder : pictures_)
        for (const Picture* const picture : PicturesIn(folder)) {
            const Margins& outset = picture->outset;
            // Rounded up, so that each picture starts at a whole pixel: a width of 30.4 takes 31 +
            // 2 = 33.
            const Vector2 size{std::ceil(picture->size.x + outset.left + outset.right) + gap,
                               std::ceil(picture->size.y + outset.top + outset.bottom) + gap};
            // A new row starts below everything placed so far: at 2000, a picture that takes 60
            // would end at 2060, past 2048. One that is wider than a row gets a row to itself.
            if (place.x + size.x > longestRow) place = {0, used.y};
            AddPicture(*picture, place);
            place.x += size.x;
            used = {std::max(used.x, place.x), std::max(used.y, place.y + size.y)};
        }
    // 1030 by 300 becomes 2048 by 512. Without pictures it's 1 by 1, never 0.
    size_ = {float(std::bit_ceil(unsigned(used.x))), float(std::bit_ceil(unsigned(used.y)))};
}

void UIAtlas::AddPicture(const Picture& picture, Vector2 place) {
    const Margins &outset = picture.outset, &slice = picture.slice;
    const Rect outer{place.x, place.y, picture.size.x + outset.left + outset.right,
                     picture.size.y + outset.top + outset.bottom};
    Rect inner = outer;
    // The border covers the outset and the slice. With a size of 40, outsets of 3 and slices of 8,
    // `outer` is 46 wide and `inner` starts at 11 and is 24 wide, which leaves 11 on the right
    // too. A picture that doesn't stretch has no border.
    if (picture.stretches)
        inner = {place.x + outset.left + slice.left, place.y + outset.top + slice.top,
                 picture.size.x - slice.left - slice.right,
                 picture.size.y - slice.top - slice.bottom};
    Sprite& sprite = sprites_->emplace_back();
    sprite.name = picture.name;
    sprite.outer = outer;
    sprite.inner = inner;
    sprite.picture = &picture;
    // Comes last, because it adds to sprites_ and may so move the sprite that `sprite` refers to.
    if (picture.repeatLength > 0) AddBorderOf(picture.name, outer, inner);
}

// A border that repeats is drawn with tiles, so each side and corner is also a sprite of its own.
void UIAtlas::AddBorderOf(const std::string& name, const Rect& outer, const Rect& inner) {
    static constexpr const char* names[3][3] = {{"top-left", "top", "top-right"},
                                                {"left", "middle", "right"},
                                                {"bottom-left", "bottom", "bottom-right"}};
    // The four lines that cut the picture into columns: 0, 11, 35 and 46 give widths of 11, 24 and
    // 11.
    const float x[] = {outer.x, inner.x, inner.High().x, outer.High().x};
    const float y[] = {outer.y, inner.y, inner.High().y, outer.High().y};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            // Gets no picture here. The whole picture comes earlier in the list and contains this
            // part, so Sheet::Find gives that one.
            Sprite& sprite = sprites_->emplace_back();
            sprite.name = name + "/" + names[row][column];
            sprite.outer =
                sprite.inner = {x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]};
        }
}

Rect UIAtlas::OnTexture(const Rect& rect) const {
    return coordinates_ == Coordinates::Pixels
               ? UIMath::ConvertToTexCoords(rect, int(size_.x), int(size_.y))
               : rect;
}

void UIAtlas::MakeSheet() {
    sheet_ = std::make_shared<Sheet>();
    sheet_->size = size_;
    for (const Sprite& sprite : *sprites_) {
        const Picture* const picture = sprite.picture ? sprite.picture : FindPicture(sprite.name);
        if (picture) sheet_->places.push_back({OnTexture(sprite.outer), picture});
    }
    if (materials_.empty() && !sheet_->places.empty()) materials_.emplace_back();
    for (UIMaterial& material : materials_) material.texture = sheet_;
}

void UIAtlas::SetSpriteList(Sprites sprites) {
    UIAtlas& atlas = FinalReplacement();
    // A new list instead of a changed one, because sprites from GetSprite share the ownership of
    // the old one.
    atlas.sprites_ = std::make_shared<Sprites>(std::move(sprites));
    atlas.MakeSheet();
}

UIAtlas::SharedSprite UIAtlas::GetSprite(std::string_view name) const {
    const auto& all = FinalReplacement().sprites_;
    const auto found = std::ranges::find(*all, name, &Sprite::name);
    if (name.empty() || found == all->end()) return nullptr;
    // Points to one sprite but owns the whole list.
    return {all, &*found};
}

std::vector<std::string> UIAtlas::GetListOfSprites() const {
    std::vector<std::string> names;
    for (const Sprite& sprite : SpriteList())
        if (!sprite.name.empty()) names.push_back(sprite.name);
    return names;
}

std::vector<std::string> UIAtlas::GetListOfSprites(std::string_view match) const {
    std::vector<std::string> names = GetListOfSprites();
    const std::string wanted = ToLower(match);
    // A full match hides the others: "button" gives just that sprite, even if there is a
    // "button_red".
    const auto same = std::ranges::find(names, wanted, ToLower);
    if (same != names.end()) return {*same};
    const auto words = Split(wanted, ' ');
    // The order of the words doesn't matter: "red button" also keeps "button_red".
    std::erase_if(names, [&](const std::string& name) {
        return !std::ranges::all_of(
            words, [&](std::string_view word) { return ContainsIgnoringCase(name, word); });
    });
    return names;
}

int UIAtlas::CompareString(std::string_view a, std::string_view b) { return CompareNames(a, b); }

// ---------------------------------------------------------------- settings
void UIAtlas::SetMaterial(UIMaterial material) {
    if (materials_.empty()) materials_.emplace_back();
    materials_[0] = std::move(material);
}

void UIAtlas::SetSpriteMaterial(UIMaterial material) {
    UIAtlas& atlas = FinalReplacement();
    if (!atlas.Material()) {
        atlas.premultipliedAlpha_ = false;
        return atlas.SetMaterial(std::move(material));
    }
    atlas.MarkAsDirty();
    // Comes after the first MarkAsDirty, during which PremultipliedAlpha may have been asked and
    // have kept the answer for the old shader.
    atlas.premultipliedAlpha_.reset();
    atlas.SetMaterial(std::move(material));
    atlas.MarkAsDirty();
}

bool UIAtlas::PremultipliedAlpha() const {
    const UIAtlas& atlas = FinalReplacement();
    // The final atlas keeps the answer for the atlases that it replaces, until SetSpriteMaterial
    // resets it.
    if (!atlas.premultipliedAlpha_) {
        const UIMaterial* const material = atlas.Material();
        atlas.premultipliedAlpha_ =
            material && material->Shader().find("Premultiplied") != std::string_view::npos;
    }
    return *atlas.premultipliedAlpha_;
}

const IUITexture* UIAtlas::Texture() const {
    const UIMaterial* const material = SpriteMaterial();
    return material ? material->texture.get() : nullptr;
}

void UIAtlas::SetCoordinates(Coordinates coordinates) {
    UIAtlas& atlas = FinalReplacement();
    // Without a texture there's no size to convert with, so the coordinates stay as they are.
    if (atlas.coordinates_ == coordinates || !atlas.Texture()) return;
    atlas.coordinates_ = coordinates;
    const Vector2 size = atlas.Texture()->Size();
    for (Sprite& sprite : *atlas.sprites_)
        for (Rect* const rect : {&sprite.outer, &sprite.inner})
            *rect =
                coordinates == Coordinates::TexCoords
                    ? UIMath::ConvertToTexCoords(*rect, int(size.x), int(size.y))
                    : UIMath::ConvertToPixels(*rect, int(size.x), int(size.y), UIMath::Snap::Yes);
}

void UIAtlas::SetPixelSize(float size) {
    // The value goes to the final atlas, but MarkAsDirty starts at this one and follows the
    // replacements from there.
    Set(FinalReplacement().pixelSize_, std::clamp(size, 0.25f, 4.0f));
}
void UIAtlas::SetPadding(int padding) {
    Set(FinalReplacement().padding_, std::clamp(padding, 0, 8));
}

// ---------------------------------------------------------------- replacements
const UIAtlas& UIAtlas::FinalReplacement() const {
    // If A and B replace each other, the search from A ends at B and the one from B at A.
    const UIAtlas* atlas = this;
    while (const UIAtlas* const next = atlas->Replacement()) {
        if (next == this) break;  // the replacements may form a cycle
        atlas = next;
    }
    return *atlas;
}

void UIAtlas::SetReplacement(UIAtlas* atlas) {
    if (atlas == this) atlas = nullptr;
    if (atlas == Replacement()) return;
    // Avoids a cycle of two: if `atlas` was replaced by this one, it loses that replacement first.
    if (atlas && atlas->Replacement() == this) atlas->SetReplacement(nullptr);
    // Refreshes the sprites that are related through the former replacement, while References can
    // still follow it.
    if (Replacement()) MarkAsDirty();
    replacement_ = atlas;
    MarkAsDirty();
}

bool UIAtlas::References(const UIAtlas* atlas) const {
    if (!atlas) return false;
    for (const UIAtlas* one = this; one; one = one->Replacement()) {
        if (one == atlas) return true;
        if (one->Replacement() == this) break;
    }
    return false;
}

bool UIAtlas::CheckIfRelated(const UIAtlas* a, const UIAtlas* b) {
    return a && b && (a == b || a->References(b) || b->References(a));
}

void UIAtlas::MarkAsDirty() {
    // The end of the chain comes first, and Changed is raised once for each atlas on the way.
    if (UIAtlas* const other = Replacement()) other->MarkAsDirty();
    for (UISprite* const sprite : NodeTree::Current().Root().FindAllBelow<UISprite>())
        if (UIAtlas* const atlas = sprite->Atlas(); CheckIfRelated(this, atlas)) {
            // Goes through null so that the second call is a change for the sprite. `atlas` was
            // read before, as the sprite has lost it by then.
            sprite->SetAtlas(nullptr);
            sprite->SetAtlas(atlas);
        }
    Changed.Raise(*this);
}

UIAtlas* UIAtlas::Default() {
    const UIProjectSettings* const settings = UIProjectSettings::Get();
    if (!settings || !settings->defaultAtlas) return nullptr;
    const Node* const node = FindOriginal(settings->defaultAtlas);
    // Null too if the original has no atlas on it.
    return node ? node->Find<UIAtlas>() : nullptr;
}
