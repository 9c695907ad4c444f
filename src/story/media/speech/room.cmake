game_module(LINKS boot/di cloud/downloads engine/node engine/sound engine/video engine/web foundation/console foundation/fibers
                  foundation/files foundation/text
            TESTS cloud/client)
