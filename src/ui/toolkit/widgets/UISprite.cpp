/*
 * Draws a sprite from an atlas, cut into slices so that its border can keep its own scale. The
 * sprite is searched for by name on first use and kept until ForgetSprite, which has to come
 * before UpdateUVs whenever the atlas or the name changes. UpdateUVs keeps the atlas's rectangles
 * in inner_ and outer_ and the texture coordinates made from them in innerUV_ and outerUV_. OnFill
 * combines rows and columns of slices into quads, which UITaperedSprite then reshapes.
 */
#include "UISprite.h"

#include "Taper.h"
#include "foundation/log/log.h"
#include "ui/toolkit/elements/SameValue.h"

#include <utility>

void UISprite::Members(MemberList& m) {
    UIWidget::Members(m);
    m("atlas", atlas_);
    m("spriteName", spriteName_);
    m("fillCenter", fillCenter_);
    m("fillBottom", fillBottom_);
    m("fillSides", fillSides_);
    m("fillTop", fillTop_);
    m("mirrored", mirrored_);
    m("keepAspect", keepAspect_);
    m("pixelSizeFactor", pixelSize_);
    m("centerFillAmount", centerFillAmount_);
    m("materialIndex", materialIndex_);
}

void UISprite::OnMembersRead() {
    // The atlas or the name may have been replaced without their setters.
    ForgetSprite();
    UIWidget::OnMembersRead();
}

// An empty result means that all is well, and so do a missing atlas and an empty name.
std::string UISprite::FindError() const {
    if (atlas_.IsBroken()) return "\"atlas\" must name an atlas";
    if (atlas_ && !spriteName_.empty() && !atlas_->GetSprite(spriteName_))
        return Format("the atlas has no sprite \"{0}\"", spriteName_);
    return atlas_ && !GetAtlasMaterial() ? "the atlas has no material with this index" : "";
}

// ---------------------------------------------------------------- sprite
void UISprite::ForgetSprite() {
    sprite_ = nullptr;
    // The flag is separate from the pointer because a search that found nothing is remembered too.
    spriteSet_ = false;
}

void UISprite::SetAtlas(UIAtlas* atlas) {
    if (atlas == Atlas()) return;
    atlas_ = atlas;
    ForgetSprite();
    // A sprite without a name takes the first one of its new atlas. If that has none either, there
    // is nothing to fill again.
    if (spriteName_.empty() && atlas && !atlas->SpriteList().empty())
        spriteName_ = atlas->SpriteList()[0].name;
    MarkMaterialsDirty();
    if (spriteName_.empty()) return;
    MarkAsChanged();
    // Forced, because sprites of two atlases can have equal rectangles but textures of different
    // sizes.
    UpdateUVs(true);
}

void UISprite::SetSpriteName(std::string name) {
    if (name == spriteName_) return;
    spriteName_ = std::move(name);
    ForgetSprite();
    MarkAsChanged();
    UpdateUVs(true);
}

const UIAtlas::SharedSprite& UISprite::Sprite() {
    if (spriteSet_ || !atlas_ || spriteName_.empty()) return sprite_;
    sprite_ = atlas_->GetSprite(spriteName_);
    // Set even if nothing was found, so that the warning comes once for each search and not at
    // each call.
    spriteSet_ = true;
    if (!sprite_)
        Log::Warning(LogCategory{"Toolkit"}, "{0}: there is no sprite \"{1}\"", Owner().Path(),
                     spriteName_);
    return sprite_;
}

// Puts a sprite in place without a search by name. It doesn't mark the widget as changed or update
// the coordinates.
void UISprite::SetSprite(UIAtlas::SharedSprite sprite) {
    sprite_ = std::move(sprite);
    spriteSet_ = true;
}

// ---------------------------------------------------------------- look
void UISprite::SetMirrored(bool mirrored) {
    mirrored_ = mirrored;
    MarkAsChanged();
}

void UISprite::SetPixelSizeFactor(float factor) {
    pixelSize_ = factor;
    MarkAsChanged();
}

void UISprite::SetCenterFillAmount(float amount) {
    centerFillAmount_ = amount;
    MarkAsChanged();
}

void UISprite::SetMaterialIndex(int index) {
    if (index == materialIndex_) return;
    materialIndex_ = index;
    // A new index deserves a new warning.
    hasWarnedAboutMaterial_ = false;
    MarkAsChanged();
    MarkMaterialsDirty();
    UpdateUVs(true);
}

const UIMaterial* UISprite::GetAtlasMaterial() const {
    if (!atlas_) return nullptr;
    // An atlas without materials of its own uses those of its final replacement. An index out of
    // range gives null.
    const auto& materials =
        atlas_->Materials().empty() ? atlas_->FinalReplacement().Materials() : atlas_->Materials();
    return materialIndex_ >= 0 && std::size_t(materialIndex_) < materials.size()
               ? &materials[std::size_t(materialIndex_)]
               : nullptr;
}

bool UISprite::CanBeDrawn() {
    if (!Sprite()) return false;
    if (GetAtlasMaterial()) return true;
    // The exchange reads and sets the flag in one step, so the warning isn't repeated each time
    // the widget is filled.
    if (!std::exchange(hasWarnedAboutMaterial_, true))
        Log::Warning(LogCategory{"Toolkit"}, "{0}: the atlas has no material {1}", Owner().Path(),
                     materialIndex_);
    return false;
}

const UIMaterial* UISprite::GetMaterial() {
    const UIMaterial* const material = GetAtlasMaterial();
    if (material) UpdateUVs(true);
    return material;
}

void UISprite::UpdateUVs(bool force) {
    const UIAtlas::SharedSprite& sprite = Sprite();
    // Unless forced, does nothing while the atlas's rectangles are the same as last time.
    if (!sprite || (!force && inner_ == sprite->inner && outer_ == sprite->outer)) return;
    const UIMaterial* const material = GetAtlasMaterial();
    // Returns before anything is stored, so a later call tries again once there is a texture.
    if (!material || !material->texture) return;
    inner_ = innerUV_ = sprite->inner;
    outer_ = outerUV_ = sprite->outer;
    // Coordinates that aren't in pixels are used as they are.
    if (atlas_->GetCoordinates() != UIAtlas::Coordinates::Pixels) return;
    const Vector2 size = material->texture->Size();
    outerUV_ = UIMath::ConvertToTexCoords(outer_, int(size.x), int(size.y));
    innerUV_ = UIMath::ConvertToTexCoords(inner_, int(size.x), int(size.y));
}

Rect UISprite::OuterUV() {
    UpdateUVs(false);
    return outerUV_;
}

Rect UISprite::InnerUV() {
    UpdateUVs(false);
    return innerUV_;
}

static float AspectInPixels(const Rect& uv, const IUITexture& texture) {
    const Vector2 size = texture.Size();
    return Aspect(UIMath::ConvertToPixels(uv, int(size.x), int(size.y), UIMath::Snap::Yes).Size());
}

void UISprite::CorrectAspect(AspectCorrection correction) {
    const IUITexture* const texture = MainTexture();
    if (!Sprite() || !texture) return;
    SetSize(
        UIUtility::CorrectSizeToAspect(Size(), AspectInPixels(OuterUV(), *texture), correction));
}

Vector2 UISprite::PivotOffset() const {
    // This method is const and can't search, so the offset is zero until Sprite() has found
    // something.
    if (!sprite_) return {};
    // Pivots are numbered by rows of three, from the upper left. Without padding, pivot 4 gives
    // (-0.5, 0.5), which centres the element. Unknown ones count as the first.
    const int pivot = UIPivotExtensions::IsKnown(pivot_) ? int(pivot_) : 0;
    const UIAtlas::Sprite& s = *sprite_;
    const float x[] = {s.paddingLeft, (-1 - s.paddingRight + s.paddingLeft) / 2,
                       -1 - s.paddingRight};
    const float y[] = {-s.paddingTop, (s.paddingBottom + 1 - s.paddingTop) / 2,
                       s.paddingBottom + 1};
    return {x[pivot % 3], y[pivot / 3]};
}

// ---------------------------------------------------------------- filling
float UISprite::BorderScale() const {
    // Needs both the atlas and the sprite, which CanBeDrawn makes sure of.
    return pixelSize_ * atlas_->PixelSize() * sprite_->pixelSizeFactor;
}

// With keepAspect, a sprite without a border keeps its shape, in the middle of its element.
UISprite::Area UISprite::DrawnArea() {
    const Vector2 size = Size();
    const IUITexture* const texture = MainTexture();
    // Equal rectangles mean that there is no border. OuterUV() also brings outerUV_ up to date for
    // the next line.
    if (!texture || !keepAspect_ || OuterUV() != InnerUV()) return {size, {}};
    float aspect = AspectInPixels(outerUV_, *texture);
    // The texture holds only half of such a sprite, so the whole is twice as wide, or twice as
    // high below.
    if (sprite_->halfSpriteX) aspect *= 2;
    if (sprite_->halfSpriteY) aspect /= 2;
    const Vector2 drawn = UIUtility::CorrectSizeToAspect(size, aspect, AspectCorrection::Fit);
    return {drawn, (size - drawn) / 2};
}

std::vector<Slice> UISprite::SliceAxis(int axis, float length, bool isHalf) {
    const IUITexture* const texture = MainTexture();
    const float pixels = texture ? texture->Size()[axis] : 0;
    // The scale turns texture coordinates into units: in a texture of 100 pixels, a border of 0.1
    // takes 10 units if BorderScale() is 1.
    return CutIntoSlices({outerUV_.Low()[axis], innerUV_.Low()[axis], innerUV_.High()[axis],
                          outerUV_.High()[axis], texture ? BorderScale() * pixels : 1, length,
                          isHalf, pixels > 0 ? 0.5f / pixels : 0});
}

void UISprite::OnFill(MeshData& data) {
    if (!CanBeDrawn()) return;
    const Area area = DrawnArea();
    const auto rows = SliceAxis(1, area.size.y, sprite_->halfSpriteY),
               columns = SliceAxis(0, area.size.x, sprite_->halfSpriteX);
    // The lower left corner of the drawn area, as y goes from 0 at the top of the element down to
    // minus its height.
    const Vector2 corner{area.offset.x, -area.offset.y - area.size.y};
    // A slice holds only where it ends, so each cell lies between the previous slice and the
    // current one. The first begins at the edge of the sprite.
    Slice below{0, outerUV_.y, {}};
    for (const Slice& row : rows) {
        Slice left{0, outerUV_.x, {}};
        for (const Slice& column : columns) {
            if (!IsHidden(column.stage, row.stage))
                AddSlice(data, corner, {left, column}, {below, row});
            // Hidden slices move this on as well, or the next one would stretch over their place.
            left = column;
        }
        below = row;
    }
    data.AddTrisAutomatically();
}

bool UISprite::IsHidden(SliceStage column, SliceStage row) const {
    // The top and bottom rows are shown or hidden whole, with their corners, so fillSides_ affects
    // only the middle row.
    if (row != SliceStage::Center) return row == SliceStage::Last ? !fillTop_ : !fillBottom_;
    return column == SliceStage::Center ? !fillCenter_ : !fillSides_;
}

void UISprite::AddSlice(MeshData& data, Vector2 corner, const SliceRange& across,
                        const SliceRange& up) const {
    Vector2 low = corner + Vector2{across.from.pos, up.from.pos},
            high = corner + Vector2{across.to.pos, up.to.pos};
    float left = across.from.tc, right = across.to.tc;
    if (mirrored_) {
        const float width = Size().x;
        // With a width of 100, a slice from 10 to 30 moves to 70 to 90. low stays on the left, so
        // the winding is kept, and the coordinates are swapped to turn the picture round.
        low.x = width - std::exchange(high.x, width - low.x);
        std::swap(left, right);
    }
    data.AddVertex(high, {right, up.to.tc}, color_);
    data.AddVertex({high.x, low.y}, {right, up.from.tc}, color_);
    data.AddVertex(low, {left, up.from.tc}, color_);
    data.AddVertex({low.x, high.y}, {left, up.to.tc}, color_);
}

bool UISprite::UpdateGeometryColorsOnly(UIMesh& mesh, std::vector<Colour>& buffer) {
    // Gives all corners the one colour without filling the mesh again. The caller's buffer is
    // reused.
    buffer.assign(mesh.Corners().size(), color_);
    mesh.SetColors(buffer);
    return true;
}

// ---------------------------------------------------------------- tapering
void UITaperedSprite::Members(MemberList& m) {
    UISprite::Members(m);
    m("taperAmount", taperAmount_);
}

void UITaperedSprite::OnFill(MeshData& data) {
    // Has to come first, as Taper works on the vertices that it adds.
    UISprite::OnFill(data);
    Taper(data, taperAmount_);
}
