#include "start_apart.h"

#include <csignal>
#include <fcntl.h>
#include <spawn.h>
#include <unistd.h>

bool StartApart(std::vector<std::string> words) {
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);

    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    for (const int stream : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO})
        posix_spawn_file_actions_addopen(&files, stream, "/dev/null", O_RDWR, 0);
    posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);

    posix_spawnattr_t apart;
    posix_spawnattr_init(&apart);
    sigset_t all, none;
    sigfillset(&all);
    sigemptyset(&none);
    posix_spawnattr_setsigdefault(&apart, &all);
    posix_spawnattr_setsigmask(&apart, &none);
    posix_spawnattr_setflags(&apart,
                             POSIX_SPAWN_SETSID | POSIX_SPAWN_SETSIGDEF | POSIX_SPAWN_SETSIGMASK);

    pid_t process = 0;
    const bool started =
        posix_spawnp(&process, arguments[0], &files, &apart, arguments.data(), environ) == 0;
    posix_spawnattr_destroy(&apart);
    posix_spawn_file_actions_destroy(&files);
    return started;
}
