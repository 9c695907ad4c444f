game_module(LINKS analytics/events engine/files engine/web foundation/fibers foundation/random foundation/records
                  persistence/store)
