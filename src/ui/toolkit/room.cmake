game_module(LINKS engine/assets engine/canvas foundation/console foundation/fibers foundation/text
                  foundation/time foundation/values ui/toolkit/elements)
