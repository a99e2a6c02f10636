// The container of music and videos.
#pragma once

#include <string>

#include <ogg/ogg.h>

// Puts an encoder's packets on the pages of an Ogg file with one stream.
class OggPages {
public:
    OggPages() { ogg_stream_init(&m_stream, 1); }
    OggPages(const OggPages&) = delete;
    ~OggPages() { ogg_stream_clear(&m_stream); }

    void Add(ogg_packet& packet) {
        ogg_stream_packetin(&m_stream, &packet);
        TakePages(ogg_stream_pageout);
    }
    // The next packet begins a new page, as the first after the headers must.
    void EndPage() { TakePages(ogg_stream_flush); }
    // The file.
    std::string Take() {
        EndPage();
        return std::move(m_bytes);
    }

private:
    void TakePages(int (*next)(ogg_stream_state*, ogg_page*)) {
        for (ogg_page page; next(&m_stream, &page);) {
            m_bytes.append(page.header, page.header + page.header_len).append(page.body, page.body + page.body_len);
        }
    }

    ogg_stream_state m_stream;
    std::string m_bytes;
};
