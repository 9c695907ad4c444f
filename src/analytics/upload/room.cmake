game_module(LINKS analytics/events engine/files foundation/fibers foundation/records)
