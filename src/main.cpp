#include <cstdio>
#include <cstring>

int main(int count, char** options) {
    if (count == 2 && !std::strcmp(options[1], "--version")) {
        std::puts(GAME_VERSION);
        return 0;
    }
    std::fputs("Options: --version\n", stderr);
    return 1;
}
