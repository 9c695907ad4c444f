game_module(LINKS analytics/events boot/di engine/assets engine/files engine/web foundation/events foundation/fibers
                  foundation/files foundation/log foundation/random foundation/text foundation/threads foundation/time
            TESTS engine/node service/web)
