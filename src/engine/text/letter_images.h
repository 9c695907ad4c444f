// Letters drawn into pages of textures, at the size that they have on the screen.
#pragma once
#include "foundation/values/rect.h"

#include <array>
#include <cstdint>
#include <map>

class Fonts;

// Stores drawn letters in pages of the textures that also hold the pictures.
struct ILetterPages {
    struct Place {
        float page = 0;
        Rect part;  // from 0 to 1, counted from the upper left corner
    };

    virtual ~ILetterPages() = default;
    // Pixels are premultiplied. Returns false if there is no room for the letter.
    virtual bool Add(int width, int height, const std::uint32_t* pixels, Place& place) = 0;
    virtual void Clear() = 0;
};

// A drawn letter. The area is in pixels, from the letter's position on its base line; y points up.
struct LetterImage {
    ILetterPages::Place place;
    Rect area;
    bool Empty() const { return area.width <= 0; }
};

class LetterImages {
public:
    LetterImages(Fonts& fonts, ILetterPages& pages) : fonts_(fonts), pages_(pages) {}
    ~LetterImages();

    // The outline and "heavy", which makes letters bolder, are in 1/64 of a pixel.
    struct Look {
        int font = 0;
        std::uint32_t id = 0;
        int pixels = 0, outline = 0, heavy = 0;
        auto operator<=>(const Look&) const = default;
    };

    const LetterImage& Find(const Look& look);

    // Call this once a frame, before the first camera. If the pages are full, they are emptied, and
    // visible letters are drawn again. Don't keep images beyond this call.
    void StartFrame();
    int Generation() const { return generation_; }  // how often the pages have been emptied

private:
    LetterImage Draw(const Look& look);

    Fonts& fonts_;
    ILetterPages& pages_;
    std::map<Look, LetterImage> images_;
    bool full_ = false;
    int generation_ = 0;
    struct FT_StrokerRec_* stroker_ = nullptr;
};
