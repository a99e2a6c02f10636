// Assets that are plain bytes.
#pragma once

#include <optional>
#include <string>

#include "base/log.h"
#include "base/record_json.h"
#include "platform/content/asset.h"

// A text, or any other bytes.
class TextAsset : public Asset {
public:
    ASSET(TextAsset, Asset, "text");

    const std::string& Contents() const { return m_contents; }

private:
    void Read(std::string bytes, const Links& links) override;

    std::string m_contents;
};

// A data record, stored as JSON.
class RecordAsset : public TextAsset {
public:
    ASSET(RecordAsset, TextAsset, "record");

    // The record. A damaged one is logged and gives none.
    template <Record T>
    std::optional<T> Value() const {
        std::string why;
        std::optional<T> record = FromJson<T>(Contents(), &why);
        if (!record) Log::Error("The record {0} is damaged: {1}", Name(), why);
        return record;
    }
};
