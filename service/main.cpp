// Starts the service on its own, for several installations of the game on this machine. The program
// "game", in the same folder, contains the service: see RunService.
#include <cstdio>
#include <filesystem>
#include <string>
#include <unistd.h>

int main(int, char** words) {
    const std::string folder = std::filesystem::read_symlink("/proc/self/exe").parent_path(),
                      game = folder + "/game";
    std::string service = folder + "/service";
    words[0] = service.data();  // tells the game what to run, and names the process
    execv(game.c_str(), words);
    std::perror(game.c_str());
    return 1;
}
