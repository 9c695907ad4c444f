// Measures texts, and makes the quads that their letters are drawn with.
#pragma once
#include "foundation/values/rect.h"
#include "text_style.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct ILetterPages;

// One drawn letter, in units of the canvas and in the same coordinates as TextPlace::corner.
struct LetterQuad {
    Rect area;
    Rect part;  // of its page, from 0 to 1, from the upper left corner
    float page = 0;
    int letterIndex = 0;    // index in the text, including blanks
    bool isBehind = false;  // belongs to the shadow or the outline
    Colour colour;
};

// A text broken into lines. It can be kept; equal texts share one.
class TypesetText {
public:
    TypesetText();
    ~TypesetText();

    Vector2 Size() const;
    float FontSize() const;  // after shrinking
    int LineCount() const;
    int LetterCount() const;  // without marks, including blanks

private:
    friend class Typesetter;
    struct Content;
    std::unique_ptr<Content> content_;
};

// Where and how a text is drawn.
struct TextPlace {
    Vector2 corner{};         // the text's lower left corner, in units of the canvas
    float pixelsPerUnit = 1;  // of the camera that draws
    bool wholePixels = true;  // keeps letters sharp; turn it off for rotated or distorted texts
    int visibleLetters = 1 << 30;
    bool operator==(const TextPlace&) const = default;
};

class Typesetter {
public:
    // The folder is the one that the build copies the fonts to.
    explicit Typesetter(const std::string& fontFolder);
    ~Typesetter();

    // The typesetter that all Text components use; null if there is none.
    static Typesetter* Current();

    // A width or height of 0 sets no limit.
    std::shared_ptr<const TypesetText> Set(std::string_view text, const TextStyle& style,
                                           Vector2 box = {});

    // The language of the texts, such as "JA". Some characters look different in each language.
    void SetLanguage(std::string_view code);

    // Adds font files. They are only opened for letters that no font before them has.
    void AddFonts(std::vector<std::string> files);

    // Sets the pages that letters are drawn into. Without pages, texts can only be measured.
    void DrawInto(ILetterPages& pages);
    void StartFrame();  // call it once a frame, before the first camera

    // Quads may be kept until this changes: then the letters have moved to other places.
    int Generation() const;

    // Appends the shadow, the outline, then the letters themselves, each in the order of the lines.
    void AppendQuads(const TypesetText& text, const TextStyle& style, const TextPlace& place,
                     std::vector<LetterQuad>& out);

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
