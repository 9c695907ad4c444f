game_module(LINKS boot/di boot/lifecycle cloud/sync engine/host engine/input engine/node engine/panels foundation/console
                  foundation/events foundation/fibers foundation/log foundation/text foundation/time)
