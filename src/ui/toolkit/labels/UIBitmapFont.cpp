/*
 * Draws letters from a sprite in an atlas, or from a material of its own if it has no atlas. A
 * font can hand over to a replacement, so most methods first go to Root, the end of that chain,
 * and read or change the state there. Sprite and UvRect compute their results on first use and
 * keep them until a flag is reset. A padded sprite also makes UvRect trim the letters, and
 * GetGlyphInfo then combines the rectangle with a letter's pixels into texture coordinates and a
 * box around the pen.
 */
#include "UIBitmapFont.h"

#include "foundation/text/format.h"

#include <cmath>
#include <utility>

UIBitmapFont::UIBitmapFont()
    : atlasChanged_(UIAtlas::Changed.Connect([this](const UIAtlas& atlas) {
          if (!UIAtlas::CheckIfRelated(&atlas, Atlas())) return;
          // Drops the remembered sprite, which belongs to the atlas as it was before the change;
          // the next Sprite call looks it up again.
          Root().spriteSet_ = false;
          MarkAsDirty();
      })) {}

UIBitmapFont::~UIBitmapFont() = default;

void UIBitmapFont::Members(MemberList& m) {
    UIFont::Members(m);
    m("atlas", atlas_);
    m("bmFont", font_);
    m("uvRect", uvRect_);
    m("replacement", replacement_);
    m("defaultSize", defaultSize);
    m("baselineAdjust", baselineAdjust_);
    m("horizontalSpacing", spacing_[0]);
    m("verticalSpacing", spacing_[1]);
    m("horizontalStretching", stretching_[0]);
    m("verticalStretching", stretching_[1]);
    m("italicFactor", italicFactor_);
    m("upperCaseOnly", uppercaseOnly_);
}

std::string UIBitmapFont::FindError() const {
    if (atlas_.IsBroken()) return "\"atlas\" must name an atlas";
    if (replacement_.IsBroken()) return "\"replacement\" must name a bitmap font";
    if (atlas_ && !font_.spriteName.empty() && !atlas_->GetSprite(font_.spriteName))
        return Format("the atlas has no sprite \"{0}\"", font_.spriteName);
    return UIFont::FindError();
}

// ---------------------------------------------------------------- replacements
UIBitmapFont& UIBitmapFont::Root() const {
    const UIBitmapFont* font = this;
    while (const UIBitmapFont* const next = font->Replacement()) {
        if (next == this) break;  // the replacements may form a cycle
        font = next;
    }
    return const_cast<UIBitmapFont&>(*font);
}

void UIBitmapFont::SetReplacement(UIBitmapFont* font) {
    if (font == this) font = nullptr;
    if (font == Replacement()) return;
    // Breaks a cycle of two: if the new font already points back here, its own replacement is
    // removed first.
    if (font && font->Replacement() == this) font->SetReplacement(nullptr);
    // Called on both sides of the assignment, once with the old chain in place and once with the
    // new one.
    MarkAsDirty();
    replacement_ = font;
    MarkAsDirty();
}

void UIBitmapFont::SetItalicFactor(float factor) {
    // A replaced font ignores the call instead of passing it on to the replacement.
    if (!Replacement()) Set(italicFactor_, factor);
}

void UIBitmapFont::SetUpperCaseOnly(bool only) {
    if (!Replacement()) Set(uppercaseOnly_, only);
}

int UIBitmapFont::Size() const {
    const UIBitmapFont& root = Root();
    return root.defaultSize > 0 ? root.defaultSize : root.font_.charSize;
}

// ---------------------------------------------------------------- where the letters are
void UIBitmapFont::SetAtlas(UIAtlas* atlas) {
    UIBitmapFont& root = Root();
    UIAtlas* const before = root.Atlas();
    if (atlas == before) return;
    if (!atlas) {  // keeps showing the same letters
        // The material and rectangle must be copied while the atlas is still set, since both are
        // read from it. "before" can't be null here, because it differs from the null "atlas".
        root.hasMaterial_ = before->SpriteMaterial();
        if (root.hasMaterial_) root.material_ = *before->SpriteMaterial();
        if (root.Sprite()) root.uvRect_ = root.UvRect();
    }
    root.atlas_ = atlas;
    root.spriteSet_ = false;
    root.MarkAsDirty();
}

void UIBitmapFont::SetSpriteName(const std::string& name) {
    Root().spriteSet_ = false;
    Set(BmFont().spriteName, name);
}

UIAtlas::SharedSprite UIBitmapFont::Sprite() const {
    const UIBitmapFont& root = Root();
    if (root.spriteSet_) return root.sprite_;
    root.sprite_ = nullptr;
    const UIAtlas* const atlas = root.atlas_.Get();
    if (!atlas || root.font_.spriteName.empty()) return nullptr;
    // Set even if the search below fails, so a missing sprite isn't searched for again until
    // something resets the flag. The rectangle depends on the sprite and has to be computed anew
    // with it.
    root.spriteSet_ = true;
    root.uvRectSet_ = false;
    root.sprite_ = atlas->GetSprite(root.font_.spriteName);
    // Falls back to a sprite named like the font's node. If that fails too, the name is cleared,
    // and later calls stop at the check above.
    if (!root.sprite_) root.sprite_ = atlas->GetSprite(root.Owner().name);
    if (!root.sprite_) root.font_.spriteName.clear();
    return root.sprite_;
}

Rect UIBitmapFont::UvRect() const {
    const UIBitmapFont& root = Root();
    const auto sprite = root.Sprite();
    const IUITexture* const texture = sprite ? root.atlas_->Texture() : nullptr;
    // The exchange marks the rectangle as computed and tells whether it was before. Without a
    // texture it isn't reached, so a later call can still do the work.
    if (!texture || std::exchange(root.uvRectSet_, true)) return root.uvRect_;
    Rect rect = sprite->outer;
    const Vector2 pixels = texture->Size();
    if (root.atlas_->GetCoordinates() == UIAtlas::Coordinates::Pixels)
        rect = UIMath::ConvertToTexCoords(rect, int(pixels.x), int(pixels.y));
    if (!sprite->HasPadding()) return root.uvRect_ = rect;
    const UIAtlas::Sprite& s = *sprite;
    // Padding is a fraction of the sprite's size. With x 0.2, width 0.5 and 0.1 padding on the
    // left and right, the result has x 0.15 and width 0.6, the area before the sprite was trimmed.
    root.uvRect_ = {rect.x - s.paddingLeft * rect.width, rect.y - s.paddingBottom * rect.height,
                    rect.width * (1 + s.paddingLeft + s.paddingRight),
                    rect.height * (1 + s.paddingTop + s.paddingBottom)};
    // Needs the enlarged rectangle in uvRect_, against which it measures the sprite.
    root.Trim();
    return root.uvRect_;
}

void UIBitmapFont::SetUvRect(const Rect& rect) {
    // With a sprite the rectangle is derived from it, so a value set by hand is ignored.
    if (!Sprite()) Set(Root().uvRect_, rect);
}

// Trims the letters where the sprite was trimmed.
void UIBitmapFont::Trim() const {
    const IUITexture* const texture = Texture();
    if (!texture || !sprite_) return;
    const auto inPixels = [size = texture->Size()](const Rect& rect) {
        return UIMath::ConvertToPixels(rect, int(size.x), int(size.y), UIMath::Snap::Yes);
    };
    const Rect whole = inPixels(uvRect_);
    const Rect sprite = atlas_->GetCoordinates() == UIAtlas::Coordinates::Pixels
                            ? sprite_->outer
                            : inPixels(sprite_->outer);
    const auto rounded = [](float value) { return int(std::nearbyint(double(value))); };
    // Letter positions count from the corner of the whole area, so the limits are differences: a
    // whole area from x 90 and a sprite from 100 to 300 keep 10 to 210.
    font_.Trim(rounded(sprite.x - whole.x), rounded(sprite.y - whole.y),
               rounded(sprite.High().x - whole.x), rounded(sprite.High().y - whole.y));
}

const UIMaterial* UIBitmapFont::Material() const {
    const UIBitmapFont& root = Root();
    if (const UIAtlas* const atlas = root.atlas_.Get()) return atlas->SpriteMaterial();
    return root.hasMaterial_ ? &root.material_ : nullptr;
}

void UIBitmapFont::SetMaterial(UIMaterial material) {
    UIBitmapFont& root = Root();
    // The atlas supplies the material as long as there is one.
    if (root.atlas_) return;
    root.material_ = std::move(material);
    root.hasMaterial_ = true;
    root.MarkAsDirty();
}

const IUITexture* UIBitmapFont::Texture() const {
    const UIMaterial* const material = Material();
    return material ? material->texture.get() : nullptr;
}

// ---------------------------------------------------------------- single letters
float UIBitmapFont::GetAscentFromFontSize(float fontSize) const {
    const BMFont& font = BmFont();
    // A baseline at 24 in letters drawn at size 32 gives 12 at font size 16. Without a drawn size
    // the result is 0 rather than a division by zero.
    return font.charSize ? float(font.baseOffset) * fontSize / float(font.charSize) : 0;
}

std::optional<UIFont::GlyphInfo> UIBitmapFont::GetGlyphInfo(char32_t ch, float fontSize,
                                                            bool) const {
    const UIBitmapFont& root = Root();
    const BMGlyph* const glyph = root.font_.GetGlyph(int(ch));
    if (!glyph || !root.font_.charSize) return {};
    const float k = fontSize / float(root.font_.charSize);
    const Rect uv = UvRect();
    // The share of the texture that one pixel of the font covers; the lower limit of 1 avoids
    // dividing by zero if the font has no size.
    const Vector2 texel{uv.width / float(std::max(TexWidth(), 1)),
                        uv.height / float(std::max(TexHeight(), 1))};
    const Vector2 size{float(glyph->width), float(glyph->height)};
    const float left = uv.x + texel.x * float(glyph->x), right = left + texel.x * size.x;
    // Letters are measured down from the top, but texture coordinates grow upwards, hence the
    // subtraction.
    const float top = uv.High().y - texel.y * float(glyph->y), bottom = top - texel.y * size.y;
    GlyphInfo info;
    info.advance = k * float(glyph->advance);
    info.width = k * size.x;
    info.height = k * size.y;
    info.uvTopLeft = {left, top};
    info.uvTopRight = {right, top};
    info.uvBottomLeft = {left, bottom};
    info.uvBottomRight = {right, bottom};
    // Offsets are measured down from the top of the line, the box up from the baseline.
    const float high = float(root.font_.baseOffset - glyph->offsetY);
    // With the baseline at 24, offsetY 4 and height 18, the box reaches from 2 to 20 above the
    // baseline, or from 1 to 10 at half size.
    info.min = Vector2{float(glyph->offsetX), high - size.y} * k;
    info.max = info.min + size * k;
    return info;
}
