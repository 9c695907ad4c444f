// Text on the screen: how large it is, and the quads of its letters.
#pragma once
#include "foundation/values/rect.h"
#include "text_style.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct ILetterPages;

// One drawn letter, in units of the canvas from the lower left corner of the text.
struct LetterQuad {
    Rect area;
    Rect part;  // of its page, from 0 to 1, counted from the upper left corner
    float page = 0;
    int letter = 0;       // which one of the text, blanks included
    bool behind = false;  // of the shadow or the outline
    Colour colour;
};

// A text in its lines. It may be kept; equal texts share one.
class SetText {
public:
    SetText();
    ~SetText();

    Vector2 Size() const;
    float FontSize() const;  // after shrinking
    int Lines() const;
    int Letters() const;  // without marks, with blanks

private:
    friend class Typesetter;
    struct Content;
    std::unique_ptr<Content> content_;
};

// Where a text stands and how it is seen.
struct TextPlace {
    Vector2 corner{};         // of the text's lower left, in units of the canvas
    float pixelsPerUnit = 1;  // of the camera that draws
    bool wholePixels = true;  // letters off the grid blur; turned and scaled canvases have none
    int visibleLetters = 1 << 30;
    bool operator==(const TextPlace&) const = default;
};

class Typesetter {
public:
    // The folder holds the fonts that the build has put there.
    explicit Typesetter(const std::string& fontFolder);
    ~Typesetter();

    // The one that all labels use, while the program has one.
    static Typesetter* Current();

    // A width or height of 0 sets no limit.
    std::shared_ptr<const SetText> Set(std::string_view text, const TextStyle& style,
                                       Vector2 box = {});

    // That of the texts, as in "JA". It tells how signs look that several languages share.
    void SetLanguage(std::string_view code);

    // Files that are opened when a letter is missing in all fonts before them.
    void AddFonts(std::vector<std::string> files);

    // Without pages nothing can be drawn, only measured.
    void DrawInto(ILetterPages& pages);
    void StartFrame();  // once a frame, before the first camera

    // Quads may be kept until this changes: then the letters lie elsewhere.
    int Generation() const;

    // Shadow, outline, then the letters themselves, each in the order of the lines.
    void AppendQuads(const SetText& text, const TextStyle& style, const TextPlace& place,
                     std::vector<LetterQuad>& out);

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
