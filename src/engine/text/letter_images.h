// Letters drawn into pages of a texture, at the size at which the screen shows them.
#pragma once
#include "foundation/values/rect.h"

#include <array>
#include <cstdint>
#include <map>

class Fonts;

// Where drawn letters are kept: pages of the texture that holds the pictures too.
struct ILetterPages {
    struct Place {
        float page = 0;
        Rect part;  // from 0 to 1, counted from the upper left corner
    };

    virtual ~ILetterPages() = default;
    // Pixels are premultiplied. False when all pages are full.
    virtual bool Add(int width, int height, const std::uint32_t* pixels, Place& place) = 0;
    virtual void Clear() = 0;
};

// Pixels from the letter's place on its base line; y grows upwards.
struct LetterImage {
    ILetterPages::Place place;
    Rect area;
    bool Empty() const { return area.width <= 0; }
};

class LetterImages {
public:
    LetterImages(Fonts& fonts, ILetterPages& pages) : fonts_(fonts), pages_(pages) {}
    ~LetterImages();

    // Outline and weight in 1/64 of a pixel.
    struct Look {
        int font = 0;
        std::uint32_t id = 0;
        int pixels = 0, outline = 0, heavy = 0;
        auto operator<=>(const Look&) const = default;
    };

    const LetterImage& Find(const Look& look);

    // Once a frame, before the first camera. Full pages are emptied, and what is still shown is
    // drawn again; nobody may keep an image over it.
    void StartFrame();
    int Generation() const { return generation_; }  // how often that has happened

private:
    LetterImage Draw(const Look& look);

    Fonts& fonts_;
    ILetterPages& pages_;
    std::map<Look, LetterImage> images_;
    bool full_ = false;
    int generation_ = 0;
    struct FT_StrokerRec_* stroker_ = nullptr;
};
