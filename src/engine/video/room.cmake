# FFmpeg's libraries are only loaded when they are needed, so they aren't linked.
game_module(LINKS engine/draw engine/images engine/node engine/sound foundation/log foundation/threads foundation/time
            TESTS tools/videos)
