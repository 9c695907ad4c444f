#include "fonts.h"

#include "foundation/log/log.h"

#include <filesystem>
#include <ft2build.h>
#include <hb-ot.h>
#include <hb.h>
#include <stdexcept>
#include FT_FREETYPE_H

namespace {
constexpr LogCategory text{"Text"};

struct FontFile {
    const char* name;
    int index;  // inside a collection
};

// The build copies them beside the pictures; see cmake/fonts.cmake.
constexpr FontFile files[] = {{"Comfortaa-Bold.ttf", 0},
                              {"NotoSans-Bold.ttf", 0},
                              {"NotoSansArabic-Bold.ttf", 0},
                              {"NotoSansThai-Bold.ttf", 0},
                              {"NotoSansCJK-Bold.ttc", 0}};

FT_Library Library() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made))
            throw std::runtime_error("The letters can't be drawn: FreeType doesn't start");
        return made;
    }();
    return library;
}
}  // namespace

Font::Font(std::string file, int index) : file_(std::move(file)), index_(index) {
    hb_blob_t* const blob = hb_blob_create_from_file(file_.c_str());
    hb_face_t* const face = hb_face_create(blob, unsigned(index));
    shaper_ = hb_font_create(face);
    hb_ot_font_set_funcs(shaper_);
    unitsPerEm_ = float(hb_face_get_upem(face));
    hb_face_destroy(face);
    hb_blob_destroy(blob);
}

Font::~Font() {
    hb_font_destroy(shaper_);
    if (face_) FT_Done_Face(face_);
}

bool Font::Has(char32_t letter) const {
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(shaper_, letter, &glyph);
}

FT_FaceRec_* Font::Face() {
    if (!face_ && FT_New_Face(Library(), file_.c_str(), index_, &face_))
        throw std::runtime_error("The font " + file_ + " can't be read");
    return face_;
}

Fonts::Fonts(std::string folder)
    : folder_(std::move(folder)), fonts_(std::size(files)), missing_(std::size(files)) {
    if (!Get(0))
        throw std::runtime_error("The font " + folder_ + "/" + files[0].name + " is missing");
}

Fonts::~Fonts() = default;

Font* Fonts::Get(int number) {
    auto& font = fonts_[number];
    if (font || missing_[number]) return font.get();
    const std::string file = folder_ + "/" + files[number].name;
    if (std::filesystem::exists(file))
        font = std::make_unique<Font>(file, files[number].index);
    else {
        missing_[number] = true;
        Log::Error(text, "The font {0} is missing; its letters will be boxes", file);
    }
    return font.get();
}

bool Fonts::Has(int number, char32_t letter) {
    const Font* const font = Get(number);
    return font && font->Has(letter);
}

int Fonts::Find(char32_t letter) {
    for (int i = 0; i < int(std::size(files)); ++i)
        if (Has(i, letter)) return i;
    return 0;
}
