# Every room of the program, each after those that it stands on.

# foundation: needs no engine
game_module(foundation/text)
game_module(foundation/log LINKS foundation/text)
game_module(foundation/time LINKS foundation/log)
game_module(foundation/files LINKS foundation/time PACKAGES libcrypto)
game_module(foundation/random LINKS foundation/log)
game_module(foundation/events)
game_module(foundation/records LINKS foundation/log)
game_module(foundation/collections LINKS foundation/random foundation/records)
game_module(foundation/values LINKS foundation/records)
game_module(foundation/fibers LINKS foundation/time foundation/values foundation/log)
game_module(foundation/console LINKS foundation/fibers foundation/records)

# engine: knows nothing of the game
game_module(engine/node LINKS foundation/log foundation/records foundation/values)
game_module(engine/text LINKS foundation/log foundation/records foundation/values
            PACKAGES freetype2 harfbuzz fribidi icu-uc)
game_module(engine/draw LINKS engine/node engine/text foundation/events foundation/records foundation/time
                              foundation/values
            PACKAGES epoxy sdl2 liblz4)

# ui
game_module(ui/toolkit/languages LINKS foundation/files foundation/records foundation/text foundation/time)

# analytics
game_module(analytics/events LINKS foundation/events foundation/records foundation/time)

game_bench(engine/sprites LINKS engine/draw PkgConfig::epoxy PkgConfig::sdl2)
