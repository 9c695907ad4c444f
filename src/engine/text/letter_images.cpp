#include "letter_images.h"

#include "fonts.h"

#include <ft2build.h>
#include <vector>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

LetterImages::~LetterImages() {
    if (stroker_) FT_Stroker_Done(stroker_);
}

void LetterImages::StartFrame() {
    if (!full_) return;
    full_ = false;
    ++generation_;
    images_.clear();
    pages_.Clear();
}

const LetterImage& LetterImages::Find(const Look& look) {
    const auto known = images_.find(look);
    return known != images_.end() ? known->second : images_.emplace(look, Draw(look)).first->second;
}

// "heavy" makes a bold font bolder. Letters then grow to the right and up, so they are moved back.
LetterImage LetterImages::Draw(const Look& look) {
    FT_Face const face = fonts_[look.font].Face();
    FT_Set_Pixel_Sizes(face, 0, FT_UInt(look.pixels));
    if (FT_Load_Glyph(face, look.id, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return {};
    FT_Outline_Embolden(&face->glyph->outline, look.heavy);
    FT_Outline_Translate(&face->glyph->outline, -look.heavy / 2, -look.heavy / 2);
    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(face->glyph, &glyph)) return {};
    if (look.outline) {
        if (!stroker_) FT_Stroker_New(face->glyph->library, &stroker_);
        FT_Stroker_Set(stroker_, look.outline, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND,
                       0);
        FT_Glyph_StrokeBorder(&glyph, stroker_, false, true);
    }
    LetterImage image;
    if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true)) {
        const auto* const drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const FT_Bitmap& bitmap = drawn->bitmap;
        const int width = int(bitmap.width), height = int(bitmap.rows);
        std::vector<std::uint32_t> pixels(std::size_t(width) * height);
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x)
                pixels[std::size_t(y) * width + x] =
                    bitmap.buffer[y * bitmap.pitch + x] * 0x01010101u;
        if (width && height && pages_.Add(width, height, pixels.data(), image.place))
            image.area = {float(drawn->left), float(drawn->top - height), float(width),
                          float(height)};
        else
            full_ |= width && height;
    }
    FT_Done_Glyph(glyph);
    return image;
}
