game_module(LINKS engine/draw/pages engine/files engine/images engine/node engine/text foundation/events foundation/records foundation/time
            PACKAGES epoxy sdl2 liblz4 TESTS engine/draw/making)
