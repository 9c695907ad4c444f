# Every room of the program, each after those that it stands on.

# foundation: needs no engine
game_module(foundation/text)
game_module(foundation/log LINKS foundation/text)
game_module(foundation/time LINKS foundation/log)
game_module(foundation/files LINKS foundation/time PACKAGES libcrypto)
game_module(foundation/random LINKS foundation/log)
game_module(foundation/records LINKS foundation/log)
game_module(foundation/collections LINKS foundation/random foundation/records)
game_module(foundation/values LINKS foundation/records)
game_module(foundation/threads LIBRARIES Threads::Threads)
game_module(foundation/fibers LINKS foundation/time foundation/values foundation/log foundation/threads)
game_module(foundation/events LINKS foundation/fibers)
game_module(foundation/flows LINKS foundation/events)
game_module(foundation/console LINKS foundation/fibers foundation/records)

# engine: knows nothing of the game
game_module(engine/text LINKS foundation/log foundation/records foundation/values
            PACKAGES freetype2 harfbuzz fribidi icu-uc)

# board: the rules, which draw nothing
game_module(board/model LINKS foundation/events foundation/fibers foundation/random foundation/records
            TESTS board/game)
game_module(board/level LINKS board/model TESTS board/game)
game_module(board/goals LINKS board/level TESTS board/game)
game_module(board/power LINKS board/model TESTS board/game)
game_module(board/elements LINKS board/model TESTS board/game)
game_module(board/matching LINKS board/goals board/power TESTS board/game)
game_module(board/gravity LINKS board/matching TESTS board/game)
game_module(board/spawning LINKS board/matching board/elements TESTS board/game)
game_module(board/game LINKS board/gravity board/spawning foundation/files)
# what is measured, see bench/ratios.h
game_bench(foundation/fibers LINKS foundation/events)
