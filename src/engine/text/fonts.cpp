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

// The first one is the main font, the only one that styles make bolder. CMakeLists.txt must list
// the same files, because the build only copies those; otherwise some letters appear as boxes.
constexpr const char* fontFiles[] = {"Comfortaa-Bold.ttf", "NotoSans-Bold.ttf",
                                     "NotoSansArabic-Bold.ttf", "NotoSansThai-Bold.ttf",
                                     "NotoSansCJK-Bold.ttc"};

FT_Library Library() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made))
            throw std::runtime_error("Text can't be drawn: FreeType doesn't start");
        return made;
    }();
    return library;
}
}  // namespace

Font::Font(std::string file) : file_(std::move(file)) {
    hb_blob_t* const blob = hb_blob_create_from_file(file_.c_str());
    hb_face_t* const face = hb_face_create(blob, 0);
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
    if (!face_ && FT_New_Face(Library(), file_.c_str(), 0, &face_))
        throw std::runtime_error("The font " + file_ + " can't be read");
    return face_;
}

Fonts::Fonts(const std::string& folder) {
    for (const char* const file : fontFiles) fonts_.push_back({folder + "/" + file, nullptr});
    if (!Get(0)) throw std::runtime_error("The font " + fonts_[0].file + " is missing");
}

Fonts::~Fonts() = default;

void Fonts::Add(std::vector<std::string> added) {
    for (std::string& file : added) fonts_.push_back({std::move(file), nullptr});
}

void Fonts::SetLanguage(std::string_view code) {
    language_ = hb_language_from_string(code.data(), int(code.size()));
}

Font* Fonts::Get(int number) {
    Entry& entry = fonts_[std::size_t(number)];
    if (entry.font || entry.isMissing) return entry.font.get();
    if (std::filesystem::exists(entry.file))
        entry.font = std::make_unique<Font>(entry.file);
    else {
        entry.isMissing = true;
        Log::Error(text, "The font {0} is missing; its letters will appear as boxes", entry.file);
    }
    return entry.font.get();
}

bool Fonts::Has(int number, char32_t letter) {
    const Font* const font = Get(number);
    return font && font->Has(letter);
}

int Fonts::Find(char32_t letter) {
    for (int i = 0; i < int(fonts_.size()); ++i)
        if (Has(i, letter)) return i;
    return 0;
}
