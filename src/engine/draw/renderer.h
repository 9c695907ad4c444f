// Draws with OpenGL. Without a renderer (in the back end "none") nothing is drawn, and everything
// else works as usual.
#pragma once
#include "foundation/records/members.h"
#include "foundation/values/colour.h"

#include <memory>
#include <span>

class DrawList;
class Material;
class Target;
class Texture;
struct Rect;
struct ILetterPages;

struct DrawCounts {
    int runs = 0, triangles = 0;  // of this frame
};

// What is cleared before a list is drawn. Colour: everything. Depth: only the depth, so that the
// list is in front of the whole picture so far. Nothing: both stay.
NAMED_ENUM(Clear, Colour, Depth, Nothing)

// The least that FinishFrame draws of the window. The order matters: each value includes those
// before it, and code compares them.
enum class Redraw {
    WithoutOrnaments,  // ornaments stand still until anything else changes
    Changes,           // ornaments at most about 20 times a second
    ChangesSmoothly,   // ornaments in every frame
    All                // for when the window is read, or drawn over
};

class Renderer {
public:
    Renderer();  // needs an open window
    ~Renderer();
    Renderer(const Renderer&) = delete;
    static Renderer* Current();

    // Draws into the target, or into the window if it's null. Between StartFrame and FinishFrame,
    // lists for the window are only queued: they, and everything they refer to, must exist until
    // the frame is finished. With Clear::Colour, a target that already shows the same isn't drawn
    // again.
    void Draw(const DrawList& list, const Target* target = nullptr, Clear clear = Clear::Colour,
              Colour background = {0, 0, 0, 0});

    // Draws several lists over each other, on a transparent background.
    void Draw(std::span<const DrawList* const> lists, const Target& target);

    // Fills a target with another texture, changed by a material's shader: blurs, tints, mixes.
    void Copy(const Texture& from, const Target& to, const Material* material = nullptr);
    // Draws over what the target already shows. The area goes from 0 to 1, from the lower left
    // corner.
    void CopyOver(const Texture& from, const Target& to, const Rect& area,
                  const Material* material = nullptr);

    ILetterPages& Letters();  // drawn letters are in the same textures as the pictures
    void StartFrame();
    // Returns false if nothing was drawn, because nothing has changed, or only ornaments that
    // aren't due yet.
    bool FinishFrame(Redraw least = Redraw::All);
    const DrawCounts& Counts() const;

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
