// Windows for developers, beside the game: F1 shows and hides their titles, a press on one unfolds
// it. Who has something to show adds a panel, whose function writes its lines anew in each frame.
//
//   panel_ = Panels::Add("Weather", [this] {
//       Panels::Text(Format("{0} drops", drops_));
//       if (Panels::Button("Stop")) Stop();
//   });
#pragma once
#include "foundation/values/colour.h"
#include "foundation/values/rect.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Panels {
public:
    using Draw = std::function<void()>;
    [[nodiscard]] static std::shared_ptr<void> Add(std::string name, Draw draw);  // while it's kept
    // In the lower left corner, below the game, always seen and never touched.
    [[nodiscard]] static std::shared_ptr<void> AddOverlay(std::string name, Draw draw);

    // Red letters over the game itself, always seen and never touched: what a tester must know.
    struct Label {
        std::string text;
        Vector2 place;       // of its upper left corner, as shares of the window
        Vector2 shift = {};  // from there, in pixels
        Vector2 size = {};   // of its box, with the text in the middle; none: as its text
        float letters = 16;
        Colour background;
    };
    [[nodiscard]] static std::shared_ptr<void> AddLabel(Label label);

    static std::vector<std::string> Names();
    static bool Open(std::string_view name);  // alone; false when there is none

    // ---- inside a panel
    static void Text(std::string_view text);
    static bool Button(std::string_view label);          // true when it was just pressed
    static void UnusableButton(std::string_view label);  // keeps the place of one
    static void Switch(std::string_view label, bool& value);
    static void Slider(std::string_view label, float& value, float least, float most);
    static void SameLine();
    static bool Fold(std::string_view title);  // true while it is open: what is in it follows
    struct Bar {
        Colour colour;
        float height;  // 1 is as high as a line of text
    };
    static void Bars(const std::vector<Bar>& bars);

    // ---- for the frame loop, which has a window
    Panels();
    ~Panels();
    Panels(const Panels&) = delete;
    Rect MakeRoom(Vector2 window);  // what is left for the game; to be asked once a frame
    bool Update();  // once a frame, after the input; true while the pointer is theirs
    bool AreSeen() const;
    void DrawAll();

private:
    Vector2 window_;
    Rect game_;
    bool areOpen_ = false;  // in this frame
    bool theirs_ = false;
};
