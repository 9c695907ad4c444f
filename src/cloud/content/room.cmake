game_module(LINKS boot/di engine/assets engine/files engine/node foundation/events foundation/fibers foundation/files
                  foundation/log foundation/time)
