// Starts the service on its own, for several installations of the game on this machine. The program
// "game", in the same folder, contains the service: see RunService.
#include <cstdio>
#include <filesystem>
#include <string>
#include <unistd.h>
#include <vector>

int main(int count, char** words) {
    std::string game = std::filesystem::read_symlink("/proc/self/exe").replace_filename("game");
    std::string service = "service";
    std::vector<char*> command = {game.data(), service.data()};
    command.insert(command.end(), words + 1, words + count + 1);  // with the null at the end
    execv(game.c_str(), command.data());
    std::perror(game.c_str());
    return 1;
}
