// The game's fonts. Each letter is drawn by the first font that has it; punctuation stays in the
// font of the letter before it, if possible. A file is opened when it is first needed.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct FT_FaceRec_;
struct hb_font_t;
struct hb_language_impl_t;

class Font {
public:
    explicit Font(std::string file);  // uses the first font if the file has several
    ~Font();
    Font(const Font&) = delete;

    hb_font_t* Shaper() const { return shaper_; }
    float UnitsPerEm() const { return unitsPerEm_; }
    bool Has(char32_t letter) const;
    FT_FaceRec_* Face();  // for drawing; opened at the first use

private:
    std::string file_;
    hb_font_t* shaper_ = nullptr;
    float unitsPerEm_ = 1;
    FT_FaceRec_* face_ = nullptr;
};

class Fonts {
public:
    // The folder is the one that the build copies the fonts to. Throws if the main font is missing.
    explicit Fonts(const std::string& folder);
    ~Fonts();

    // Adds font files by their full paths. They are tried after all others.
    void Add(std::vector<std::string> files);

    // The language of the texts, such as "JA" or "ZH_HANS": some characters look different in each
    // language.
    void SetLanguage(std::string_view code);
    const hb_language_impl_t* Language() const { return language_; }  // null: not set

    // The font that draws this letter. If none has it, the main font, which draws an empty box.
    int Find(char32_t letter);
    Font& operator[](int number) { return *Get(number); }
    bool Has(int number, char32_t letter);

private:
    Font* Get(int number);  // null if its file is missing

    struct Entry {
        std::string file;
        std::unique_ptr<Font> font;
        bool isMissing = false;
    };
    std::vector<Entry> fonts_;
    const hb_language_impl_t* language_ = nullptr;
};
