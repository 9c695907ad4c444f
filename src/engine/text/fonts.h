// The game's fonts. The first one that has a letter draws it; a file is opened when a letter asks
// for it.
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
    explicit Font(std::string file);  // the first one, where a file holds several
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
    // The folder holds the files that the build has put there. Throws if the main font is missing.
    explicit Fonts(const std::string& folder);
    ~Fonts();

    // Whole paths, asked after all others.
    void Add(std::vector<std::string> files);

    // Some signs look different in each language that has them. As in "JA" or "ZH_HANS".
    void SetLanguage(std::string_view code);
    const hb_language_impl_t* Language() const { return language_; }  // null: nobody has said

    // The font that draws this letter; the main one, with its empty box, when nobody has it.
    int Find(char32_t letter);
    Font& operator[](int number) { return *Get(number); }
    bool Has(int number, char32_t letter);

private:
    Font* Get(int number);  // null when its file isn't there

    struct Entry {
        std::string file;
        std::unique_ptr<Font> font;
        bool isMissing = false;
    };
    std::vector<Entry> fonts_;
    const hb_language_impl_t* language_ = nullptr;
};
