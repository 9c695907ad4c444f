# Every room of the program, each after those that it stands on. One line each: branches that add some then
# merge by themselves.

# foundation: needs no engine
game_module(foundation/text)
game_module(foundation/log LINKS foundation/text)
game_module(foundation/time LINKS foundation/log)
game_module(foundation/files LINKS foundation/time PACKAGES libcrypto zlib)
game_module(foundation/random LINKS foundation/log)
game_module(foundation/records LINKS foundation/log)
game_module(foundation/collections LINKS foundation/random foundation/records)
game_module(foundation/values LINKS foundation/records)
game_module(foundation/threads LIBRARIES Threads::Threads)
game_module(foundation/fibers LINKS foundation/time foundation/values foundation/log foundation/threads)
game_module(foundation/events LINKS foundation/fibers)
game_module(foundation/console LINKS foundation/fibers foundation/records)
game_module(foundation/types LINKS foundation/console foundation/files foundation/records)
game_module(foundation/flows LINKS foundation/events foundation/console)

# engine: knows nothing of the game
game_module(engine/files LINKS foundation/files foundation/records foundation/log foundation/threads)
game_module(engine/input LINKS foundation/values)
game_module(engine/node LINKS foundation/files foundation/log foundation/records foundation/values)
game_module(engine/text LINKS foundation/log foundation/records foundation/values PACKAGES freetype2 harfbuzz fribidi icu-uc)
game_module(engine/assets LINKS engine/node)
game_module(engine/draw LINKS engine/node engine/text foundation/events foundation/records foundation/time PACKAGES epoxy sdl2 liblz4)
game_module(engine/canvas LINKS engine/draw engine/input engine/node engine/text foundation/time)
game_module(engine/motion LINKS foundation/collections foundation/events engine/draw engine/node foundation/fibers foundation/random foundation/time)
game_module(engine/web PACKAGES libcurl TESTS tools/service)
game_module(engine/panels LINKS engine/draw engine/files engine/input foundation/files foundation/time PACKAGES imgui epoxy)
game_module(engine/host LINKS engine/panels engine/canvas engine/files engine/web foundation/console foundation/random foundation/threads engine/sound PACKAGES sdl2 TESTS story/media ui/views/effects)
game_module(engine/sound LINKS engine/files foundation/files foundation/log foundation/time PACKAGES openal vorbisfile)

# ui
game_module(ui/toolkit LINKS foundation/console engine/assets engine/canvas foundation/fibers foundation/text foundation/time foundation/values)
game_module(ui/views/effects LINKS engine/canvas engine/files engine/motion foundation/events foundation/fibers foundation/files ui/toolkit/languages)
game_module(ui/gallery LINKS ui/toolkit ui/toolkit/languages ui/views/effects)
game_module(ui/toolkit/languages/authoring LINKS engine/assets ui/views/effects)
game_module(ui/toolkit/languages LINKS foundation/console engine/assets foundation/files foundation/records foundation/text foundation/time)
game_module(ui/views/stack LINKS engine/assets boot/di boot/lifecycle engine/canvas foundation/fibers)
game_module(ui/views/animations LINKS boot/di engine/canvas engine/motion)
game_module(ui/views/canvas LINKS cloud/content foundation/console engine/host engine/motion ui/toolkit/languages ui/views/effects ui/views/stack TESTS ui/views/animations)

# analytics
game_module(analytics/events LINKS foundation/events foundation/records foundation/time)

game_module(analytics/upload LINKS analytics/events engine/files foundation/fibers foundation/records)
game_module(analytics/pipeline LINKS analytics/events analytics/upload boot/di boot/glue boot/lifecycle engine/host foundation/random persistence/device persistence/store)

# boot: the modules of the game and how they become one program
game_module(boot/di LINKS foundation/events foundation/text foundation/time)
game_module(boot/glue LINKS boot/di engine/files engine/node foundation/flows foundation/records liveops/features)
game_module(boot/loading LINKS persistence/settings boot/di boot/glue diagnostics/profiling story/cutscenes ui/views/effects ui/views/stack analytics/events cloud/content engine/canvas foundation/flows foundation/random ui/toolkit/languages)
game_module(boot/restart LINKS boot/di boot/lifecycle cloud/sync engine/host foundation/flows liveops/features liveops/outreach ui/toolkit/languages ui/views/stack)
game_module(boot/services LINKS cloud/content cloud/sync diagnostics/tier engine/draw persistence/device persistence/store)
game_module(boot/lifecycle LINKS engine/node foundation/events persistence/device persistence/store)
game_module(boot/start TESTS tools/service)  # and all others, see below

# board: the rules, which draw nothing. Goals, matches and power pieces know each other
game_module(board/model LINKS foundation/events foundation/fibers foundation/random foundation/records TESTS board/game)
game_module(board/level LINKS board/model TESTS board/game)
game_module(board/elements LINKS board/model TESTS board/game)
game_module(board/goals LINKS board/matching board/elements TESTS board/game)
game_module(board/targets LINKS board/goals board/elements TESTS board/game)
game_module(board/power LINKS board/targets board/elements TESTS board/game)
game_module(board/magic LINKS board/power TESTS board/game)
game_module(board/combos LINKS board/magic TESTS board/game)
game_module(board/physics LINKS board/model TESTS board/game)
game_module(board/matching LINKS board/level board/power TESTS board/game)
game_module(board/gravity LINKS board/matching TESTS board/game)
game_module(board/spawning LINKS board/matching board/elements TESTS board/game)
game_module(board/boosters LINKS board/matching)
game_module(board/hints LINKS board/goals board/spawning TESTS board/game)
game_module(board/game LINKS board/hints board/boosters board/combos board/gravity board/spawning board/physics foundation/files)
game_module(board/play LINKS board/game boot/di engine/files foundation/console TESTS board/view)
game_module(board/view/board LINKS board/play engine/draw engine/motion engine/node engine/input boot/lifecycle story/media TESTS board/game)
game_module(board/view/pieces LINKS board/view/board engine/canvas)
game_module(board/view/surfaces LINKS board/view/board)
game_module(board/view/power LINKS board/view/pieces board/view/surfaces)
game_module(board/view/goals LINKS board/view/board engine/assets engine/canvas engine/motion ui/toolkit)
game_module(board/view/testing LINKS board/view/goals board/view/highlights boot/lifecycle level/databases level/session ui/views/stack TESTS board/view)
game_module(board/view LINKS board/view/goals board/view/pieces board/view/power board/view/surfaces board/view/highlights TESTS engine/host)
game_module(board/view/highlights LINKS board/view/surfaces engine/canvas engine/motion)

# persistence
game_module(persistence/store LINKS boot/di boot/glue engine/files foundation/console foundation/time)
game_module(persistence/device LINKS boot/di boot/glue engine/files foundation/console foundation/fibers engine/host foundation/events)
game_module(persistence/settings LINKS boot/di cloud/requests persistence/store)

# cloud
game_module(cloud/requests LINKS foundation/records)
game_module(cloud/sync LINKS boot/di boot/lifecycle persistence/device persistence/store)
game_module(cloud/content LINKS foundation/fibers foundation/log foundation/time)

# diagnostics
game_module(diagnostics/crash LINKS analytics/events boot/di boot/glue boot/lifecycle diagnostics/log engine/files engine/host engine/web foundation/console foundation/fibers foundation/random persistence/device persistence/store TESTS tools/service)
game_module(diagnostics/log LINKS foundation/log)
game_module(diagnostics/tier)
game_module(diagnostics/profiling LINKS foundation/events)
game_module(diagnostics/tools LINKS engine/host engine/panels boot/di characters/placement engine/draw foundation/console foundation/log story/locations)

# the game around the board
game_module(characters/placement)
game_module(economy LINKS analytics/events boot/di foundation/types persistence/settings ui/toolkit/languages)
game_module(level/databases LINKS board/level engine/files engine/node foundation/files foundation/log)
game_module(level/session LINKS level/databases persistence/settings analytics/events boot/di boot/glue foundation/flows)
game_module(persistence/player LINKS cloud/sync economy engine/draw level/session persistence/settings)
game_module(liveops/features LINKS boot/di foundation/console foundation/events)
game_module(liveops/outreach LINKS cloud/sync)
game_module(mainflow LINKS boot/di foundation/flows story/cutscenes ui/views/stack)
game_module(mainflow/backkey LINKS boot/di boot/lifecycle engine/canvas ui/views/stack)
game_module(story/cutscenes LINKS boot/di engine/canvas foundation/flows ui/views/stack)
game_module(story/locations)
game_module(story/media LINKS boot/di boot/lifecycle engine/canvas engine/node engine/sound foundation/random foundation/records)
game_module(story/episodes LINKS boot/loading foundation/fibers)

# The program is made of all rooms, so none has to be named for it
get_property(others GLOBAL PROPERTY all_modules)
list(REMOVE_ITEM others boot_start)
target_link_libraries(boot_start PUBLIC ${others})

# what belongs to no single room
game_tests(content board/game boot/start)

# what is measured, see bench/ratios.h
game_bench(foundation/fibers LINKS foundation/events)
game_bench(foundation/records LINKS foundation/records)
game_bench(engine/layout LINKS engine/node)
game_bench(board/matching LINKS board/game)
game_bench(board/ticks LINKS board/game)
game_bench(board/targets LINKS board/game)
game_bench(board/hints LINKS board/game)
game_bench(board/games LINKS board/play)
game_bench(board/shown LINKS boot/start PkgConfig::epoxy PkgConfig::sdl2)
game_bench(engine/sprites LINKS engine/draw PkgConfig::epoxy PkgConfig::sdl2)
game_bench(boot/start LINKS boot/start)
game_bench(analytics/events LINKS analytics/pipeline)
game_bench(persistence/saving LINKS persistence/settings)
# Clang refuses this library's header in newer forms of C++.
set_source_files_properties(bench/foundation/records_rapidjson.cpp PROPERTIES COMPILE_OPTIONS "-std=c++17;-fdelayed-template-parsing")
