game_module(LINKS boot/di cloud/content engine/assets engine/node foundation/events foundation/fibers foundation/text
            TESTS engine/files)
