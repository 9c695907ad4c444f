game_module(LINKS engine/draw/pages engine/files engine/images foundation/log foundation/records foundation/time
            PACKAGES epoxy sdl2 liblz4 TESTS engine/draw/cameras engine/draw/making)
