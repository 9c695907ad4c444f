game_module(LINKS boot/di cloud/content engine/web foundation/console foundation/fibers foundation/files foundation/text foundation/time
            TESTS service/web)
