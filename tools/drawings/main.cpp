// Draws the pictures for desktops, and those that games download from the service:
//
//   drawings OUT DRAWING.svg …
#include "foundation/files/file_system.h"
#include "foundation/text/errors.h"
#include "tools/atlas/svg_picture.h"

#include <cstdio>
#include <exception>

static void DrawPicture(const std::string& folder, const std::string& drawing) {
    constexpr int scale = 2;  // for large screens
    const std::size_t start = drawing.rfind('/') + 1;
    const std::string name = drawing.substr(start, drawing.rfind('.') - start);
    ValueOrThrow(FileSystem::WriteAllBytes(folder + "/" + name + ".png",
                                           WritePng(DrawSvg(drawing, scale).front().image)));
}

int main(int count, char** words) {
    if (count < 2) return std::fputs("Usage: drawings OUT DRAWING.svg …\n", stderr), 1;
    try {
        for (int i = 2; i < count; ++i) DrawPicture(words[1], words[i]);
    } catch (const std::exception& fault) {
        return std::fprintf(stderr, "%s\n", fault.what()), 1;
    }
    return 0;
}
